// Players on the field: how they come, fight, grow and die.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

struct PlayerAttackHitEventSystem;
struct PlayerAttackSystem;
struct PlayerAvatarDirectionSystem;
struct PlayerBehaviorAnimationSystem;
struct PlayerCreateSystem;
struct PlayerDataRecordSystem;
struct PlayerDieSystem;
struct PlayerHpSystem;
struct PlayerInfoSystem;
class PlayerLevelSystem;
struct PlayerMonsterAttackKnockBackSystem;
struct PlayerPositionSystem;
struct PlayerPrivateDataSystem;
struct PlayerSightToGetObjectEntitySystem;
struct PlayerSkinEquipSystem;
struct PlayerSpawnSystem;
struct PlayerTargetCheckSystem;
struct PlayerTargetFindSystem;
struct PlayerTargetObjectSystem;
struct PlayerWorldHpBarSystem;

class PlayerManager : public Singleton<PlayerManager> {
 public:
  PlayerManager();
  ~PlayerManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<PlayerSkinEquipSystem> SkinEquipSys;  // what the body wears and holds
  std::unique_ptr<PlayerTargetFindSystem> TargetFindSys;  // chooses whom to go for
  std::unique_ptr<PlayerCreateSystem> CreateSys;
  std::unique_ptr<PlayerAttackSystem> AttackSys;  // draws how hard the next attack is
  std::unique_ptr<PlayerSpawnSystem> PlayerSpawnSys;
  std::unique_ptr<PlayerLevelSystem> PlayerLevelSys;
  std::unique_ptr<PlayerBehaviorAnimationSystem> BehaviorAnimationSys;  // from state to state
  std::unique_ptr<PlayerDieSystem> DieSys;
  std::unique_ptr<PlayerHpSystem> HpSys;
  std::unique_ptr<PlayerPositionSystem> PositionSys;
  std::unique_ptr<PlayerAvatarDirectionSystem> AvatarDirectionSys;
  std::unique_ptr<PlayerAttackHitEventSystem> AttackHitEventSys;  // what a blow does when it lands
  std::unique_ptr<PlayerTargetObjectSystem> TargetObjectSys;  // the chosen target
  std::unique_ptr<PlayerMonsterAttackKnockBackSystem> MonsterAttackKnockBackSys;
  std::unique_ptr<PlayerWorldHpBarSystem> WorldHpBarSys;
  std::unique_ptr<PlayerPrivateDataSystem> PrivateDataSys;  // whom a fighter stands for
  std::unique_ptr<PlayerSightToGetObjectEntitySystem> SightToGetObjectEntitySys;  // enemies within reach
  std::unique_ptr<PlayerInfoSystem> InfoSys;
  std::unique_ptr<PlayerTargetCheckSystem> TargetCheckSys;
  std::unique_ptr<PlayerDataRecordSystem> DataRecordSys;  // days played
};

}  // namespace Tovalen

// Players on the field: how they come, fight, grow and die.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class PlayerLevelSystem;

// Systems without state are called by name:
//   world/player/PlayerAttack.h
//     PlayerAttackHitEventSystem: what a blow does when it lands
//     PlayerAttackSystem: draws how hard the next attack is
//   world/player/PlayerBehavior.h
//     PlayerAvatarDirectionSystem
//     PlayerBehaviorAnimationSystem: from state to state
//   world/player/PlayerLife.h
//     PlayerDataRecordSystem: days played
//     PlayerDieSystem
//     PlayerHpSystem
//   world/player/PlayerSpawn.h
//     PlayerCreateSystem
//     PlayerExpressionSystem: the face that it pulls
//     PlayerInfoSystem
//     PlayerPositionSystem
//     PlayerPrivateDataSystem: whom a fighter stands for
//     PlayerSkinEquipSystem: what the body wears and holds
//     PlayerSpawnSystem
//   world/player/PlayerTargeting.h
//     PlayerSightToGetObjectEntitySystem: enemies within reach
//     PlayerTargetCheckSystem
//     PlayerTargetFindSystem: chooses whom to go for
//     PlayerTargetObjectSystem: the chosen target
class PlayerManager : public Singleton<PlayerManager> {
 public:
  PlayerManager();
  ~PlayerManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<PlayerLevelSystem> PlayerLevelSys;
};

}  // namespace Tovalen

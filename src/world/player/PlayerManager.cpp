#include "world/player/PlayerManager.h"

#include "world/WorldHpBar.h"
#include "world/player/PlayerAttack.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerLife.h"
#include "world/player/PlayerSpawn.h"
#include "world/player/PlayerTargeting.h"

namespace Tovalen {

PlayerManager::PlayerManager() = default;
PlayerManager::~PlayerManager() = default;

void PlayerManager::OnInit() {
  SkinEquipSys = std::make_unique<PlayerSkinEquipSystem>();
  TargetFindSys = std::make_unique<PlayerTargetFindSystem>();
  CreateSys = std::make_unique<PlayerCreateSystem>();
  AttackSys = std::make_unique<PlayerAttackSystem>();
  PlayerSpawnSys = std::make_unique<PlayerSpawnSystem>();
  PlayerLevelSys = std::make_unique<PlayerLevelSystem>();
  BehaviorAnimationSys = std::make_unique<PlayerBehaviorAnimationSystem>();
  DieSys = std::make_unique<PlayerDieSystem>();
  HpSys = std::make_unique<PlayerHpSystem>();
  PositionSys = std::make_unique<PlayerPositionSystem>();
  AvatarDirectionSys = std::make_unique<PlayerAvatarDirectionSystem>();
  AttackHitEventSys = std::make_unique<PlayerAttackHitEventSystem>();
  TargetObjectSys = std::make_unique<PlayerTargetObjectSystem>();
  MonsterAttackKnockBackSys = std::make_unique<PlayerMonsterAttackKnockBackSystem>();
  WorldHpBarSys = std::make_unique<PlayerWorldHpBarSystem>();
  PrivateDataSys = std::make_unique<PlayerPrivateDataSystem>();
  SightToGetObjectEntitySys = std::make_unique<PlayerSightToGetObjectEntitySystem>();
  InfoSys = std::make_unique<PlayerInfoSystem>();
  TargetCheckSys = std::make_unique<PlayerTargetCheckSystem>();
  DataRecordSys = std::make_unique<PlayerDataRecordSystem>();
  IsDone = true;
}

}  // namespace Tovalen

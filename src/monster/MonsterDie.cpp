#include "monster/MonsterDie.h"

#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "monster/MonsterBehavior.h"
#include "monster/MonsterDrop.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterMainStageKill.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"

namespace Tovalen {
namespace {

// What a kill pays, or decides.
void OnKill(const MonsterEntity& entity, StageEnum stage) {
  const auto win = [] { UpdateManager::GetInstance().StageVictoryEventSys->OnStartThenClear(); };
  switch (stage) {
    case StageEnum::MainWorld:
      MonsterMainStageKillSystem::OnPlusKillCount();
      return ItemDropMonoUpdateSystem::OnStageDrop(entity);
    case StageEnum::MainBoss:
    case StageEnum::Dungeon:
    case StageEnum::Story:
      return ItemDropMonoUpdateSystem::OnStageDrop(entity);
    case StageEnum::ClassChallenge:
    case StageEnum::MonsterHuntBoss:
    case StageEnum::CampaignBoss:
    case StageEnum::Wanted:
      if (entity.IsBoss) win();
      return;
    case StageEnum::GeneralBoss:
    case StageEnum::WorldBoss:
      return win();
    default:
      return;  // these count the deaths that they are told of
  }
}

}  // namespace

void MonsterHpSystem::OnSetFullHp(BattleData& battleData) {
  battleData.CurrentHp = battleData.FullHp;
}

bool MonsterDieSystem::IsMonsterDie(const MonsterEntity& entity) {
  return entity.AvatarStatusType == AvatarStatusEnum::Die || !entity.ObjectEnt->BattleDataUse.IsRemainHp();
}

void MonsterDieSystem::OnDieProcess(MonsterEntity& entity, StageEnum stage) {
  const Ref<MonsterEntity> dying = entity;  // a listener may clear the field
  entity.HumanBehaviorCom->OnStopBehavior();
  MonsterHumanBehaviorAnimationSystem::OnDie(entity);
  EffectTargetPositionPlaySystem::OnStartPositionEffect(entity.ObjectEnt->Position(), "Effect_Monster_Die", false);
  SoundBattleEffectPlaySystem& sound = *SoundManager::GetInstance().BattleEffectPlaySys;
  entity.IsBoss ? sound.OnBossDiePlay() : sound.OnMonsterDiePlay();

  OnKill(entity, stage);
  if (dying) {
    WorldObjectListSystem::SetDeleteList(*entity.ObjectEnt);
    std::exchange(entity.DieEventAction, {})();
  }
  UpdateManager::GetInstance().MonsterDieEventSys->OnStartEvent();
  if (dying) entity.OnRelease();
}

void MonsterClearSystem::OnMonsterEntityAllClear() {
  const std::vector<ObjectEntity*> everybody = WorldManager::GetInstance().ObjectEntList;
  for (const ObjectEntity* entity : everybody) {
    if (entity->MonsterEnt) entity->MonsterEnt->OnRelease();
  }
}

}  // namespace Tovalen

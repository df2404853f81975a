#include "monster/MonsterDie.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "data/DataManager.h"
#include "data/enums/QuestEnums.h"
#include "data/records/StageRecords.h"
#include "engine/scene/Sprite.h"
#include "monster/MonsterBehavior.h"
#include "monster/MonsterDrop.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterMainStageKill.h"
#include "progress/QuestTracker.h"
#include "shop/GamePass.h"
#include "stage/StageMode.h"
#include "world/Blows.h"
#include "world/ObjectEntity.h"
#include "world/WorldHpBar.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/ui/DamageUI.h"

namespace Tovalen {
namespace {

constexpr float HighestNumber = 2.6f;  // above the ground: a boss reaches far beyond

void PlayHitSound(AttackTypeEnum attackType) {
  SoundBattleEffectPlaySystem& sound = *SoundManager::GetInstance().BattleEffectPlaySys;
  const bool isPlain = attackType == AttackTypeEnum::Normal || attackType == AttackTypeEnum::NormalSkill;
  isPlain ? sound.OnMonsterHitPlay() : sound.OnCriticalHitPlay();
}

void KnockBack(MonsterEntity& monster, const Hit& hit) {
  const bool isPushed = hit.IsKnockBack && PlayedMode().IsKnockBack && !monster.IsBoss;
  if (isPushed) MonsterHumanBehaviorAnimationSystem::OnKnockBack(monster, hit.From);
}

// What a kill pays, or decides.
void OnKill(const MonsterEntity& entity) {
  const StageMode& mode = PlayedMode();
  if (mode.IsFarmed) {
    MonsterMainStageKillSystem::OnPlusKillCount();
    GamePassRecordSystem::OnSetMonsterKillPassCountPlus(1);
    QuestTracker::Set(QuestConditionTargetEnum::Enemy_Kill_Count, 1, QeustAddType::Add);
  }
  ItemDropMonoUpdateSystem::OnStageDrop(entity);
  const bool isVictory =
      mode.Victory == StageVictoryEnum::Anybody || (mode.Victory == StageVictoryEnum::Boss && entity.IsBoss);
  if (isVictory) UpdateManager::GetInstance().StageVictoryEvent.RunThenClear();
}

}  // namespace

void MonsterHpSystem::OnHit(MonsterEntity& entity, const Hit& hit) {
  if (entity.IsStillComing()) return;
  const StageMode& mode = PlayedMode();
  const Ref<MonsterEntity> held = entity;  // whoever hears of it may end the battle
  const double damage = std::trunc(std::max(hit.Damage, 0.0));
  if (mode.IsDamageCounted) {
    DataManager::GetInstance().stageContainer->AddHitDamage(mode.IsBossEndless ? damage : hit.Damage);
    UpdateManager::GetInstance().MonsterHitEvent.Run();
  }
  if (!held || entity.AvatarStatusType == AvatarStatusEnum::Die) return;
  PlayHitSound(hit.AttackType);
  if (DamageUIMgr) {
    const float height = entity.ObjectEnt->BodySprite->Size * entity.GetObject().Scale().Y;
    DamageUIMgr->OnShow(damage, entity.ObjectEnt->BodyObject->Position(), hit.AttackType,
                        std::min(height, HighestNumber));
  }
  const float healthBefore = entity.ObjectEnt->BattleDataUse.GetHpFillAmount();
  if (!mode.IsBossEndless) entity.ObjectEnt->BattleDataUse.SetHpMinus(damage);
  if (MonsterDieSystem::IsMonsterDie(entity)) {
    BlowSystem::OnBeaten(entity, hit);
    return MonsterDieSystem::OnDieProcess(entity);
  }
  BlowSystem::OnHit(entity, hit, healthBefore);
  if (mode.IsBossEndless) return KnockBack(entity, hit);
  entity.HumanBehaviorCom->OnStartBehavior();
  WorldHpBarSystem::OnUpdateUI(entity);
  KnockBack(entity, hit);
}

bool MonsterDieSystem::IsMonsterDie(const MonsterEntity& entity) {
  return entity.AvatarStatusType == AvatarStatusEnum::Die || !entity.ObjectEnt->BattleDataUse.IsRemainHp();
}

void MonsterDieSystem::OnDieProcess(MonsterEntity& entity) {
  const Ref<MonsterEntity> dying = entity;  // a listener may clear the field
  entity.HumanBehaviorCom->OnStopBehavior();
  MonsterHumanBehaviorAnimationSystem::OnDie(entity);
  SoundBattleEffectPlaySystem& sound = *SoundManager::GetInstance().BattleEffectPlaySys;
  entity.IsBoss ? sound.OnBossDiePlay() : sound.OnMonsterDiePlay();

  OnKill(entity);
  if (dying) {
    WorldObjectListSystem::SetDeleteList(*entity.ObjectEnt);
    std::exchange(entity.DieEventAction, {})();
  }
  UpdateManager::GetInstance().MonsterDieEvent.Run();
  if (dying) entity.OnRelease();
}

void MonsterClearSystem::OnMonsterEntityAllClear() {
  const std::vector<ObjectEntity*> everybody = WorldManager::GetInstance().ObjectEntList;
  for (const ObjectEntity* entity : everybody) {
    if (entity->MonsterEnt) entity->MonsterEnt->OnRelease();
  }
}

}  // namespace Tovalen

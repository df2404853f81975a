#include "monster/MonsterDie.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "content/MonsterHunt.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "engine/scene/Sprite.h"
#include "monster/MonsterBehavior.h"
#include "monster/MonsterDrop.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterMainStageKill.h"
#include "progress/QuestTracker.h"
#include "stage/StageMode.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldHpBar.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/ui/DamageUI.h"

namespace Tovalen {
namespace {

constexpr double FlashSeconds = 0.1;
constexpr float TiltOfStruck = 14;  // degrees
constexpr float HighestNumber = 2.6f;  // above the ground: a boss reaches far beyond

void PlayHitSound(AttackTypeEnum attackType) {
  SoundBattleEffectPlaySystem& sound = *SoundManager::GetInstance().BattleEffectPlaySys;
  const bool isPlain = attackType == AttackTypeEnum::Normal || attackType == AttackTypeEnum::NormalSkill;
  isPlain ? sound.OnMonsterHitPlay() : sound.OnCriticalHitPlay();
}

void ShowHit(MonsterEntity& monster, const Hit& hit) {
  EffectObjectOnlyOnePlaySystem::OnAttachAndEffectPlay("Effect_Monster_Hit", *monster.ObjectEnt, false, true);
  if (!GetDataRealTime.IsPowerSaveMode) {
    Sprite& body = *monster.ObjectEnt->BodySprite;
    body.Flash(FlashSeconds);
    body.Tilt(hit.From.X > monster.ObjectEnt->Position().X ? -TiltOfStruck : TiltOfStruck);
  }
  const bool isPushed = hit.IsKnockBack && PlayedMode().IsKnockBack && !monster.IsBoss;
  if (isPushed) MonsterHumanBehaviorAnimationSystem::OnKnockBack(monster, hit.From);
}

// What a kill pays, or decides.
void OnKill(const MonsterEntity& entity) {
  const StageMode& mode = PlayedMode();
  if (mode.IsFarmed) {
    MonsterMainStageKillSystem::OnPlusKillCount();
    MonsterHuntKillRecordSystem::OnMonsterKilled();
    QuestTracker::Set(QuestConditionTargetEnum::Enemy_Kill_Count, 1, QeustAddType::Add);
  }
  ItemDropMonoUpdateSystem::OnStageDrop(entity);
  const bool isVictory =
      mode.Victory == StageVictoryEnum::Anybody || (mode.Victory == StageVictoryEnum::Boss && entity.IsBoss);
  if (isVictory) UpdateManager::GetInstance().StageVictoryEventSys->OnStartThenClear();
}

}  // namespace

void MonsterHpSystem::OnHit(MonsterEntity& entity, const Hit& hit) {
  const StageMode& mode = PlayedMode();
  const Ref<MonsterEntity> held = entity;  // whoever hears of it may end the battle
  const double damage = std::trunc(std::max(hit.Damage, 0.0));
  if (mode.IsDamageCounted) {
    DataManager::GetInstance().stageContainer->AddHitDamage(mode.IsBossEndless ? damage : hit.Damage);
    UpdateManager::GetInstance().MonsterHitEventSys->OnStartContinue();
  }
  if (!held || entity.AvatarStatusType == AvatarStatusEnum::Die) return;
  PlayHitSound(hit.AttackType);
  if (DamageUIManager* numbers = DamageUIMgr.Get()) {
    const float height = entity.ObjectEnt->BodySprite->Size * entity.GetObject().Scale().Y;
    numbers->OnShow(damage, entity.ObjectEnt->Position(), hit.AttackType, std::min(height, HighestNumber));
  }
  if (mode.IsBossEndless) return ShowHit(entity, hit);

  entity.ObjectEnt->BattleDataUse.SetHpMinus(damage);
  if (MonsterDieSystem::IsMonsterDie(entity)) return MonsterDieSystem::OnDieProcess(entity);
  entity.HumanBehaviorCom->OnStartBehavior();
  WorldHpBarSystem::OnUpdateUI(entity);
  ShowHit(entity, hit);
}

bool MonsterDieSystem::IsMonsterDie(const MonsterEntity& entity) {
  return entity.AvatarStatusType == AvatarStatusEnum::Die || !entity.ObjectEnt->BattleDataUse.IsRemainHp();
}

void MonsterDieSystem::OnDieProcess(MonsterEntity& entity) {
  const Ref<MonsterEntity> dying = entity;  // a listener may clear the field
  entity.HumanBehaviorCom->OnStopBehavior();
  MonsterHumanBehaviorAnimationSystem::OnDie(entity);
  EffectTargetPositionPlaySystem::OnStartPositionEffect(entity.ObjectEnt->Position(), "Effect_Monster_Die", false);
  SoundBattleEffectPlaySystem& sound = *SoundManager::GetInstance().BattleEffectPlaySys;
  entity.IsBoss ? sound.OnBossDiePlay() : sound.OnMonsterDiePlay();

  OnKill(entity);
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

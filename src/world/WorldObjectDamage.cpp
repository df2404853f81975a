#include "world/WorldObjectDamage.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Sprite.h"
#include "monster/MonsterBehavior.h"
#include "monster/MonsterDie.h"
#include "monster/MonsterEntity.h"
#include "stat/CombatFormulas.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldHpBar.h"
#include "world/WorldObjectSearch.h"
#include "world/player/PlayerAttack.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerLife.h"
#include "world/ui/DamageUI.h"

namespace Tovalen {
namespace {

constexpr double FlashSeconds = 0.1;

void OnHitFeedback(MonsterEntity& monster) {
  EffectObjectOnlyOnePlaySystem::OnAttachAndEffectPlay("Effect_Monster_Hit", *monster.ObjectEnt, false, true);
  if (!GetDataRealTime.IsPowerSaveMode) monster.ObjectEnt->BodySprite->Flash(FlashSeconds);
}

// Hits of skills and the hardest ones look the part.
void ShowDamage(const ObjectEntity& target, double damage, AttackTypeEnum attackType) {
  DamageUIManager* display = DamageUIMgr.Get();
  if (!display) return;
  const Vec3 at = target.Position();
  using enum AttackTypeEnum;
  switch (attackType) {
    case Normal:
    case NormalSkill:
      return display->OnShowDamage(damage, at.X, at.Y, at.Z, attackType == NormalSkill);
    case Critical:
    case CriticalSkill:
      return display->OnShowCriticalDamage(damage, at.X, at.Y, at.Z, attackType == CriticalSkill);
    case SuperCritical:
    case SuperCriticalSkill:
      return display->OnShowSuperCriticalDamage(damage, at.X, at.Y, at.Z, attackType == SuperCriticalSkill);
    case HyperCritical:
    case HyperCriticalSkill:
      return display->OnShowHyperCriticalDamage(damage, at.X, at.Y, at.Z, true);
    case None:
      return;
  }
}

void TellHit() {
  UpdateManager::GetInstance().MonsterHitEventSys->OnStartContinue();
}

void PlayHitSound(AttackTypeEnum attackType) {
  SoundBattleEffectPlaySystem& sound = *SoundManager::GetInstance().BattleEffectPlaySys;
  const bool isPlain = attackType == AttackTypeEnum::Normal || attackType == AttackTypeEnum::NormalSkill;
  isPlain ? sound.OnMonsterHitPlay() : sound.OnCriticalHitPlay();
}

// These bosses have no end: only what they took counts.
void OnHitCountedBoss(MonsterEntity& boss, double damage, AttackTypeEnum attackType) {
  const Ref<MonsterEntity> hit = boss;  // whoever hears of it may end the battle
  DataManager::GetInstance().stageContainer->AddHitDamage(damage);
  TellHit();
  PlayHitSound(attackType);
  if (!hit) return;
  ShowDamage(*boss.ObjectEnt, damage, attackType);
  OnHitFeedback(boss);
}

void OnDamageToAll(PlayerEntity& sender, const std::vector<ObjectEntity*>& targets, double damage,
                   AttackTypeEnum attackType, bool isKnockBack) {
  const StageEnum stage = GetDataRealTime.PlayStageType;
  const std::vector<Ref<ObjectEntity>> held(targets.begin(), targets.end());
  for (const Ref<ObjectEntity>& target : held) {
    WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(sender, target.Get(), damage, stage,
                                                                            attackType, isKnockBack);
  }
}

}  // namespace

void WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(PlayerEntity& sender, ObjectEntity* target,
                                                                             double damage, StageEnum stage,
                                                                             AttackTypeEnum attackType,
                                                                             bool isKnockBack) {
  if (!GetDataRealTime.IsBattleStart || !target || !target->MonsterEnt) return;
  MonsterEntity& monster = *target->MonsterEnt;
  const Ref<MonsterEntity> hit = monster;
  const double wholeDamage = std::trunc(std::max(damage, 0.0));
  if (stage == StageEnum::GeneralBoss || stage == StageEnum::WorldBoss) {
    return OnHitCountedBoss(monster, wholeDamage, attackType);
  }
  if (stage == StageEnum::Dungeon) {
    DataManager::GetInstance().stageContainer->AddHitDamage(damage);
    TellHit();
  }

  if (!hit || monster.AvatarStatusType == AvatarStatusEnum::Die) return;
  target->BattleDataUse.SetHpMinus(wholeDamage);
  PlayHitSound(attackType);
  ShowDamage(*target, wholeDamage, attackType);
  if (MonsterDieSystem::IsMonsterDie(monster)) return MonsterDieSystem::OnDieProcess(monster, stage);

  monster.HumanBehaviorCom->OnStartBehavior();
  OnHitFeedback(monster);
  MonsterWorldHpBarSystem::OnUpdateUI(monster);
  if (isKnockBack && stage != StageEnum::ClassChallenge) {
    PlayerMonsterAttackKnockBackSystem::OnStartCheckKnockBackMonster(sender, monster);
  }
}

void WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(PlayerEntity& sender,
                                                                             const std::vector<ObjectEntity*>& targets,
                                                                             std::string_view skillKey,
                                                                             AttackTypeEnum attackType,
                                                                             bool isKnockBack) {
  if (targets.empty()) return;
  const BattleData& battleData = sender.ObjectEnt->BattleDataUse;
  OnDamageToAll(sender, targets,
                CalculationSkillDamageSystem::GetSkillDamageFromPlayer(battleData, skillKey, attackType), attackType,
                isKnockBack);
}

void WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(PlayerEntity& sender, ObjectEntity* target,
                                                                             std::string_view skillKey,
                                                                             AttackTypeEnum attackType,
                                                                             bool isKnockBack) {
  if (target) OnSendDamagePlayerToObjectEntity(sender, std::vector{target}, skillKey, attackType, isKnockBack);
}

void WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(PlayerEntity& sender,
                                                                             const std::vector<ObjectEntity*>& targets,
                                                                             AttackTypeEnum attackType,
                                                                             bool isKnockBack) {
  if (targets.empty()) return;
  OnDamageToAll(sender, targets,
                CalculationSkillDamageSystem::GetNormalDamage(sender.ObjectEnt->BattleDataUse, attackType), attackType,
                isKnockBack);
}

void WorldObjectDamageToObjectEntitySystem::OnSendDamageMonsterToTargetObjectEntity(ObjectEntity* target,
                                                                                    double damage) {
  if (!GetDataRealTime.IsBattleStart || !target) return;
  if (target->MonsterEnt) {
    target->BattleDataUse.SetHpMinus(std::trunc(damage));
    ShowDamage(*target, std::trunc(damage), AttackTypeEnum::Normal);
    MonsterWorldHpBarSystem::OnUpdateUI(*target->MonsterEnt);
  }
  if (!target->PlayerEnt || PlayerDieSystem::IsDie(*target->PlayerEnt)) return;

  const Ref<PlayerEntity> player = target->PlayerEnt;
  const Vec3 position = target->Position();
  target->BattleDataUse.SetHpMinus(std::trunc(damage));
  PlayerDieSystem::OnCheckDie(*player);
  EffectTargetPositionPlaySystem::OnStartPositionEffect(position, "Effect_Player_Attacked", false);
  if (player && !PlayerDieSystem::IsDie(*player)) PlayerWorldHpBarSystem::OnUpdateUI(*player);
}

void WorldObjectDamageToAreaSystem::OnSendDamageToCircleArea(ObjectEntity& sender, Vec3 position, float radius,
                                                             double damage, AttackTypeEnum attackType) {
  if (!sender.PlayerEnt) return;
  OnDamageToAll(*sender.PlayerEnt,
                WorldObjectFindEnemyInAreaSystem::GetAreaEnemyListOrDefault(sender, position, radius), damage,
                attackType, false);
}

}  // namespace Tovalen

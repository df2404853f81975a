#include "world/player/PlayerAttack.h"

#include "common/GetCalculate.h"
#include "common/GetChance.h"
#include "monster/MonsterBehavior.h"
#include "monster/MonsterEntity.h"
#include "skill/SkillManager.h"
#include "skill/SkillPlay.h"
#include "skill/SkillSlots.h"
#include "world/ObjectEntity.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

constexpr float KnockBackWay = 0.2f;
constexpr double KnockBackSeconds = 1;

}  // namespace

AttackTypeEnum PlayerAttackSystem::GetAttackTypeNormalOrSkill(const PlayerEntity& entity) {
  SkillManager& skill = SkillManager::GetInstance();
  const bool isSkillReady = SkillActiveSlotSystem::IsReadyAutoSkillTrue(*entity.PlayerSkillCom) ||
                            skill.WaitQueueSys->IsWaitingSkillSlotTrue(entity);
  return GetAttackType(entity.ObjectEnt->BattleDataUse, isSkillReady);
}

AttackTypeEnum PlayerAttackSystem::GetAttackType(const BattleData& battleData, bool isSkillReady) {
  using enum AttackTypeEnum;
  if (GetChance::IsTrue(battleData.HyperCriticalChance)) return isSkillReady ? HyperCriticalSkill : HyperCritical;
  if (GetChance::IsTrue(battleData.SuperCriticalChance)) return isSkillReady ? SuperCriticalSkill : SuperCritical;
  if (GetChance::IsTrue(battleData.CriticalChance)) return isSkillReady ? CriticalSkill : Critical;
  return isSkillReady ? NormalSkill : Normal;
}

void PlayerAttackHitEventSystem::OnSetAttackHitEventOnce(PlayerEntity& entity, const Action& action) {
  entity.AttackHitAction = action;
}

void PlayerAttackHitEventSystem::OnStartEventOnce(PlayerEntity& entity) {
  std::exchange(entity.AttackHitAction, {})();
}

void PlayerAttackHitEventSystem::OnSetReady(PlayerEntity& entity) {
  entity.IsAttackAnimationPlay = true;
}
void PlayerAttackHitEventSystem::OnSetReadyStop(PlayerEntity& entity) {
  entity.IsAttackAnimationPlay = false;
}

void PlayerMonsterAttackKnockBackSystem::OnStartCheckKnockBackMonster(const PlayerEntity& sender,
                                                                      MonsterEntity& target) {
  if (target.IsBoss || target.MonsterKindType != MonsterKindEnum::Human) return;
  const Vec3 from = target.ObjectEnt->Position();
  const Vec3 away = GetCalculate::Direction(from, sender.ObjectEnt->Position()) * -KnockBackWay;
  MonsterHumanBehaviorAnimationSystem::OnKnockBack(target, from + away, KnockBackSeconds);
}

}  // namespace Tovalen

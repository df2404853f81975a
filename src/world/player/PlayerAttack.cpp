#include "world/player/PlayerAttack.h"

#include "common/GetChance.h"
#include "skill/SkillManager.h"
#include "skill/SkillPlay.h"
#include "skill/SkillSlots.h"
#include "stat/CombatFormulas.h"
#include "world/ObjectEntity.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
AttackTypeEnum PlayerAttackSystem::GetAttackTypeNormalOrSkill(const PlayerEntity& entity) {
  SkillManager& skill = SkillManager::GetInstance();
  const bool isSkillReady = SkillActiveSlotSystem::IsReadyAutoSkillTrue(*entity.PlayerSkillCom) ||
                            skill.WaitQueueSys->IsWaitingSkillSlotTrue(entity);
  return GetAttackType(entity.ObjectEnt->BattleDataUse, isSkillReady);
}

AttackTypeEnum PlayerAttackSystem::GetAttackType(const BattleData& battleData, bool isSkillReady) {
  return CalculationBlowSystem::Draw(battleData, isSkillReady, [](double chance) { return GetChance::IsTrue(chance); });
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

}  // namespace Tovalen

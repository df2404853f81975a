#include "world/WorldObjectDamage.h"

#include "common/GetDataRealTime.h"
#include "stat/CombatFormulas.h"
#include "world/Fighter.h"
#include "world/ObjectEntity.h"
#include "world/WorldObjectSearch.h"

namespace Tovalen {
namespace {

void SendHit(ObjectEntity* target, const Hit& hit) {
  if (GetDataRealTime.IsBattleStart && target && target->FighterEnt) target->FighterEnt->OnHit(hit);
}

void SendHitToAll(const std::vector<ObjectEntity*>& targets, const Hit& hit) {
  const std::vector<Ref<ObjectEntity>> held(targets.begin(), targets.end());
  for (const Ref<ObjectEntity>& target : held) SendHit(target.Get(), hit);
}

}  // namespace

void WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(const Fighter& sender,
                                                                             ObjectEntity* target, double damage,
                                                                             AttackTypeEnum attackType,
                                                                             bool isKnockBack) {
  SendHit(target, {damage, sender.ObjectEnt->Position(), attackType, isKnockBack});
}

void WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(const Fighter& sender,
                                                                             const std::vector<ObjectEntity*>& targets,
                                                                             std::string_view skillKey,
                                                                             AttackTypeEnum attackType,
                                                                             bool isKnockBack) {
  if (targets.empty()) return;
  const ObjectEntity& own = *sender.ObjectEnt;
  const double damage = CalculationSkillDamageSystem::GetSkillDamageFromPlayer(own.BattleDataUse, skillKey, attackType);
  SendHitToAll(targets, {damage, own.Position(), attackType, isKnockBack});
}

void WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(const Fighter& sender,
                                                                             const std::vector<ObjectEntity*>& targets,
                                                                             AttackTypeEnum attackType,
                                                                             bool isKnockBack) {
  if (targets.empty()) return;
  const ObjectEntity& own = *sender.ObjectEnt;
  const double damage = CalculationSkillDamageSystem::GetNormalDamage(own.BattleDataUse, attackType);
  SendHitToAll(targets, {damage, own.Position(), attackType, isKnockBack});
}

void WorldObjectDamageToObjectEntitySystem::OnSendDamageMonsterToTargetObjectEntity(ObjectEntity* target,
                                                                                    double damage) {
  SendHit(target, {.Damage = damage});
}

void WorldObjectDamageToAreaSystem::OnSendDamageToCircleArea(ObjectEntity& sender, Vec3 position, float radius,
                                                             double damage, AttackTypeEnum attackType) {
  SendHitToAll(WorldObjectFindEnemyInAreaSystem::GetAreaEnemyListOrDefault(sender, position, radius),
               {damage, sender.Position(), attackType});
}

}  // namespace Tovalen

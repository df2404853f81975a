#include "world/player/PlayerTargeting.h"

#include "common/GetCalculate.h"
#include "engine/Random.h"
#include "engine/scene/Object.h"
#include "world/ObjectEntity.h"
#include "world/WorldObjectSearch.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSkillComponent.h"

namespace Tovalen {
namespace {

constexpr float NobodyThereSeconds = 1;
constexpr float MostOfGiant = 1;
constexpr double AimSpread = 0.2;  // about the target, so that not all stop on one spot

// A way that leads nearly straight up or across still gets a little to the side.
float WithoutStandstill(float part) {
  return std::abs(part) < 0.01f ? part * 10 : part;
}

}  // namespace

void PlayerTargetFindSystem::OnFindTargetObject(PlayerEntity& entity) {
  ObjectEntity* target = WorldObjectFindEnemyNearSystem::GetNearEnemyObjectEntityOrNull(*entity.ObjectEnt);
  entity.PlayerTargetingCom.TargetObjectEnt = target;
  if (!target) return PlayerBehaviorAnimationSystem::OnWait(entity, NobodyThereSeconds);
  Random& random = Random::Shared();
  const double x = random.Range(-AimSpread, AimSpread), y = random.Range(-AimSpread, AimSpread);
  entity.PlayerTargetingCom.TargetObjectAddRandomPosition = {static_cast<float>(x), static_cast<float>(y)};
  if (entity.PlayerSkillCom->IsUseAutoSkill) return PlayerBehaviorAnimationSystem::OnMove(entity);
  PlayerBehaviorAnimationSystem::OnAttackReady(entity);
}

bool PlayerTargetCheckSystem::IsTargetDie(const PlayerEntity& entity) {
  return WorldObjectEnemyCheckSystem::IsDie(entity.PlayerTargetingCom.TargetObjectEnt.Get());
}

bool PlayerTargetCheckSystem::IsArrivedToTargetObject(const PlayerEntity& entity) {
  const PlayerTargetingComponent& targeting = entity.PlayerTargetingCom;
  if (!targeting.TargetObjectEnt) return false;
  const Vec3 goal = targeting.TargetObjectEnt->Position() + targeting.TargetObjectAddRandomPosition;
  const float distance = (goal - entity.ObjectEnt->Position()).Length();
  const float giant = std::max(0.f, targeting.TargetObjectEnt->GetObject().Scale().Y - 1);  // reaches further itself
  return distance < entity.ObjectEnt->BattleDataUse.AttackRange - 1 + std::min(giant, MostOfGiant);
}

void PlayerTargetObjectSystem::OnClearObjectTargeting(PlayerEntity& entity) {
  entity.PlayerTargetingCom = {};
}

Vec3 PlayerTargetObjectSystem::GetObjectTargetPosition(const PlayerEntity& entity) {
  const ObjectEntity* target = entity.PlayerTargetingCom.TargetObjectEnt.Get();
  if (!target) return {};
  const Vec3 direction = GetCalculate::Direction(entity.ObjectEnt->Position(), target->Position());
  return {WithoutStandstill(direction.X), WithoutStandstill(direction.Y), direction.Z};
}

bool PlayerSightToGetObjectEntitySystem::IsNearInAttackRangeObjectEntity(const PlayerEntity& entity) {
  return GetNearInAttackRangeObjectEntityOrNull(entity) != nullptr;
}

ObjectEntity* PlayerSightToGetObjectEntitySystem::GetNearInAttackRangeObjectEntityOrNull(const PlayerEntity& entity) {
  const ObjectEntity& own = *entity.ObjectEnt;
  ObjectEntity* nearest = nullptr;
  float nearestDistance = 999;
  for (ObjectEntity* enemy : WorldObjectFindEnemyInAreaSystem::GetAreaEnemyListOrDefault(
           own, own.Position(), own.BattleDataUse.AttackRange)) {
    const float distance = Distance(own.Position().Flat(), enemy->Position().Flat());
    if (WorldObjectEnemyCheckSystem::IsDie(enemy) || distance >= nearestDistance) continue;
    nearest = enemy;
    nearestDistance = distance;
  }
  return nearest;
}

}  // namespace Tovalen

#include "world/player/PlayerTargeting.h"

#include "common/GetCalculate.h"
#include "engine/Random.h"
#include "engine/scene/Object.h"
#include "monster/MonsterEntity.h"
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

Vec3 GoalOf(const PlayerTargetingComponent& targeting) {
  return targeting.TargetObjectEnt->Position() + targeting.TargetObjectAddRandomPosition;
}

float ReachOf(const PlayerEntity& entity) {
  const ObjectEntity& target = *entity.PlayerTargetingCom.TargetObjectEnt;
  const float giant = std::max(0.f, target.GetObject().Scale().Y - 1);  // reaches further itself
  return entity.ObjectEnt->BattleDataUse.AttackRange - 1 + std::min(giant, MostOfGiant);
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
  return targeting.TargetObjectEnt && (GoalOf(targeting) - entity.ObjectEnt->Position()).Length() < ReachOf(entity);
}

std::optional<Vec3> PlayerTargetObjectSystem::GetPlaceBesideBoss(const PlayerEntity& entity) {
  constexpr float tooNear = 0.75f, place = 0.9f, behind = -0.1f;  // of the reach
  constexpr Vec2 before{0.9f, -0.43f};  // the hero's head below the boss's face
  const PlayerTargetingComponent& targeting = entity.PlayerTargetingCom;
  const ObjectEntity* target = targeting.TargetObjectEnt.Get();
  if (!target || !target->MonsterEnt || !target->MonsterEnt->IsBoss) return {};
  const Vec3 goal = GoalOf(targeting), way = entity.ObjectEnt->Position() - goal;
  const float reach = ReachOf(entity);
  if (way.Length() >= reach * tooNear && way.Y < reach * behind) return {};
  return goal + Vec3{way.X > 0 ? before.X : -before.X, before.Y, 0} * (reach * place);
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

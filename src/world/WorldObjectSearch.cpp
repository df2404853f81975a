#include "world/WorldObjectSearch.h"

#include "engine/Random.h"
#include "engine/scene/Object.h"
#include "engine/scene/Physics.h"
#include "world/Fighter.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"

namespace Tovalen {
namespace {

bool IsLivingEnemy(const ObjectEntity& entity, const ObjectEntity& other) {
  return other.TeamNumber != entity.TeamNumber && other.IsAlive();
}

float DistanceBetween(const ObjectEntity& a, const ObjectEntity& b) {
  return (a.Position() - b.Position()).Length();
}

const std::vector<ObjectEntity*>& Everybody() {
  return WorldManager::GetInstance().ObjectEntList;
}

}  // namespace

ObjectEntity* WorldObjectEnemyCheckSystem::GetEnemyObjectByCollider2D(int teamNumber, const Collider& collider) {
  ObjectEntity* entity = ObjectEntity::Of(collider);
  return entity && entity->TeamNumber != teamNumber ? entity : nullptr;
}

bool WorldObjectEnemyCheckSystem::IsDie(const ObjectEntity* entity) {
  return !entity || !entity->FighterEnt || entity->FighterEnt->AvatarStatusType == AvatarStatusEnum::Die;
}

std::vector<ObjectEntity*> WorldObjectFindEnemyInAreaSystem::GetEnemyObjectEntListOrDefaultByHitCollider2D(
    int teamNumber, const std::vector<Collider*>& colliders) {
  std::vector<ObjectEntity*> enemies;
  for (const Collider* collider : colliders) {
    ObjectEntity* enemy = WorldObjectEnemyCheckSystem::GetEnemyObjectByCollider2D(teamNumber, *collider);
    if (enemy) enemies.push_back(enemy);
  }
  return enemies;
}

std::vector<ObjectEntity*> WorldObjectFindEnemyInAreaSystem::GetAreaEnemyListOrDefault(const ObjectEntity& owner,
                                                                                       Vec3 position, float radius) {
  static std::vector<Collider*> found;
  Physics::Get().OverlapCircle(position.Flat(), radius, found);
  return GetEnemyObjectEntListOrDefaultByHitCollider2D(owner.TeamNumber, found);
}

ObjectEntity* WorldObjectFindEnemyNearSystem::GetNearEnemyObjectEntityOrNull(const ObjectEntity& entity) {
  ObjectEntity* nearest = nullptr;
  float nearestDistance = SearchRadius;
  for (ObjectEntity* other : Everybody()) {
    if (!IsLivingEnemy(entity, *other)) continue;
    const float distance = DistanceBetween(entity, *other);
    if (distance >= nearestDistance) continue;
    nearest = other;
    nearestDistance = distance;
  }
  return nearest;
}

std::optional<Vec3> WorldObjectFindEnemyNearSystem::GetNearEnemyObjectEntityPosition(const ObjectEntity& entity) {
  const ObjectEntity* nearest = GetNearEnemyObjectEntityOrNull(entity);
  return nearest ? std::optional(nearest->Position()) : std::nullopt;
}

std::vector<ObjectEntity*> WorldObjectFindEnemyNearSystem::GetNearEnemyObjectEntityListOrNull(
    const ObjectEntity& entity, int count) {
  std::vector<std::pair<float, ObjectEntity*>> enemies;
  for (ObjectEntity* other : Everybody()) {
    if (IsLivingEnemy(entity, *other)) enemies.emplace_back(DistanceBetween(entity, *other), other);
  }
  std::ranges::stable_sort(enemies, {}, &std::pair<float, ObjectEntity*>::first);
  enemies.resize(std::min(enemies.size(), static_cast<size_t>(std::max(count, 0))));
  std::vector<ObjectEntity*> nearest;
  for (const auto& [distance, enemy] : enemies) nearest.push_back(enemy);
  return nearest;
}

std::vector<Vec3> WorldObjectFindEnemyRandomSystem::GetEnemyPositionListByRandomOrDefault(const ObjectEntity& entity,
                                                                                          int count) {
  std::vector<Vec3> positions;
  for (const ObjectEntity* other : Everybody()) {
    if (IsLivingEnemy(entity, *other)) positions.push_back(other->Position());
  }
  while (std::ssize(positions) > std::max(count, 0)) {
    positions.erase(positions.begin() + Random::Shared().Range(0, static_cast<int>(positions.size())));
  }
  return positions;
}

std::optional<Vec3> WorldObjectFindEnemyRandomSystem::GetEnemyPositionByRandomOrDefault(const ObjectEntity& entity) {
  const std::vector<Vec3> positions = GetEnemyPositionListByRandomOrDefault(entity, 1);
  return positions.empty() ? std::nullopt : std::optional(positions[0]);
}

bool WorldObjectPeopleSystem::IsAnybodyToMeet() {
  return std::ranges::any_of(
      Everybody(), [](const ObjectEntity* entity) { return entity->ObjectEntityType == ObjectEntityEnum::Npc; });
}

int WorldObjectKillTargetNumberSystem::GetCurrentKillTargetObjectEntCount(int killTargetNumber) {
  return static_cast<int>(std::ranges::count_if(Everybody(), [&](const ObjectEntity* entity) {
    return entity->KillTargetNumber == killTargetNumber && !WorldObjectEnemyCheckSystem::IsDie(entity);
  }));
}

}  // namespace Tovalen

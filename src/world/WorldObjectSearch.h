// Who is an enemy, who is alive, and where they are. Lists of fighters are the caller's own; keep Refs of what they
// hold across waits.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

class Collider;
class ObjectEntity;

struct WorldObjectEnemyCheckSystem {
  // Whose collider it is, when that one is on another team.
  static ObjectEntity* GetEnemyObjectByCollider2D(int teamNumber, const Collider& collider);
  static bool IsDie(const ObjectEntity* entity);  // or gone; who has just lost its health may not be yet
};

struct WorldObjectFindEnemyInAreaSystem {
  static std::vector<ObjectEntity*> GetEnemyObjectEntListOrDefaultByHitCollider2D(
      int teamNumber, const std::vector<Collider*>& colliders);
  static std::vector<ObjectEntity*> GetAreaEnemyListOrDefault(const ObjectEntity& owner, Vec3 position, float radius);
};

struct WorldObjectFindEnemyNearSystem {
  static constexpr float SearchRadius = 100;

  // Only those who live. Among equally near ones the first of the list.
  static ObjectEntity* GetNearEnemyObjectEntityOrNull(const ObjectEntity& entity);
  static std::optional<Vec3> GetNearEnemyObjectEntityPosition(const ObjectEntity& entity);

  // The nearest few, the nearest first, however far.
  static std::vector<ObjectEntity*> GetNearEnemyObjectEntityListOrNull(const ObjectEntity& entity, int count);
};

struct WorldObjectFindEnemyRandomSystem {
  static std::vector<Vec3> GetEnemyPositionListByRandomOrDefault(const ObjectEntity& entity, int count);
  static std::optional<Vec3> GetEnemyPositionByRandomOrDefault(const ObjectEntity& entity);
};

struct WorldObjectPeopleSystem {
  static bool IsAnybodyToMeet();  // the people of a town: they must be seen among those who fight
};

// How many of a wave are left.
struct WorldObjectKillTargetNumberSystem {
  static int GetCurrentKillTargetObjectEntCount(int killTargetNumber);  // those not dead
};

}  // namespace Tovalen

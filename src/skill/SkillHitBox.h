// Who can be hit, and who stands where a skill strikes.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

class Collider;
class ObjectEntity;
class PlayerEntity;

// Who stands in a circle.
struct SkillHitBoxSystem {
  // The size is the circle's diameter. Who has several colliders in it is named once for each.
  static std::vector<ObjectEntity*> GetHitsObjectEntityList(const PlayerEntity& player, Vec2 startPosition,
                                                            float hitBoxCircleDiameter);
};

// Who can be hit.
struct SkillTriggerEnterToAddTargetObjectListSystem {
  // Whose collider it is, when the player can hit that one: monsters and players only on another team.
  static ObjectEntity* GetWhenAttackTargetTrueOrDefault(const Collider& collider, const PlayerEntity& player);
};

// Pulls enemies together.
struct SkillObjectEntityGatherSystem {
  // Pulls the target the given share of the way to the origin.
  static void OnGather(const ObjectEntity& origin, ObjectEntity& target, float seconds, float distanceRatio);
};

}  // namespace Tovalen

// Who can be hit, and who stands where a skill strikes.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

class Collider;
class ObjectEntity;
class PlayerEntity;

class SkillHitBoxSystem {
 public:
  // The circle's diameter, not its radius. An object with several colliders in it is named once for each.
  std::vector<ObjectEntity*> GetHitsObjectEntityList(const PlayerEntity& player, Vec2 startPosition,
                                                     float hitBoxCircleDiameter) const;
};

// Monsters and players of another team, and all others that fight.
class SkillTriggerEnterToAddTargetObjectListSystem {
 public:
  ObjectEntity* GetWhenAttackTargetTrueOrDefault(const Collider& collider, const PlayerEntity& player) const;
  void OnCheckAddObjectList(const Collider& collider, const PlayerEntity& player,
                            std::vector<ObjectEntity*>& targets) const;
};

class SkillObjectEntityGatherSystem {
 public:
  // Pulls the target the given share of the way to the origin.
  void OnGather(const ObjectEntity& origin, ObjectEntity& target, float duration, float distanceRatio) const;
};

}  // namespace Tovalen

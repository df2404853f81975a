// Whom a player goes for.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

class ObjectEntity;
class PlayerEntity;

// Chooses the nearest enemy and sends the player on: towards it, or to wait.
struct PlayerTargetFindSystem {
  static void OnFindTargetObject(PlayerEntity& entity);
};

struct PlayerTargetCheckSystem {
  static bool IsTargetDie(const PlayerEntity& entity);  // or gone, or none
  static bool IsArrivedToTargetObject(const PlayerEntity& entity);  // one unit within the range of an attack
};

// The chosen target.
struct PlayerTargetObjectSystem {
  static void OnClearObjectTargeting(PlayerEntity& entity);
  static Vec3 GetObjectTargetPosition(const PlayerEntity& entity);  // the way to the target, of length 1
  // For who stands in the middle of the target.
  static std::optional<Vec3> GetPlaceBesideBoss(const PlayerEntity& entity);
};

// Enemies that an attack reaches from where the player stands.
struct PlayerSightToGetObjectEntitySystem {
  static bool IsNearInAttackRangeObjectEntity(const PlayerEntity& entity);
  static ObjectEntity* GetNearInAttackRangeObjectEntityOrNull(const PlayerEntity& entity);
};

}  // namespace Tovalen

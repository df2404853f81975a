// What clears the field of its monsters at once.
#pragma once

namespace Tovalen {

// Empties the field. The player sees it in a circle that grows around the hero: whom it reaches falls asleep. Nobody counts
// as beaten, and nothing is dropped.
struct StageObjectEntityCircleCleanerSystem {
  static constexpr double SecondsInSight = 0.9;  // until nobody is awake whom the player sees

  static void OnStartKillMonster(int teamNumber);  // the monsters of all other teams
};

}  // namespace Tovalen

// The health of players, their death, and how the user's own one grows.
#pragma once

#include "engine/DateTime.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class ObjectEntity;
class PlayerEntity;
struct Hit;

struct PlayerHpSystem {
  static void OnHit(PlayerEntity& entity, const Hit& hit);
  static void OnSetFullHp(PlayerEntity& entity);
};

struct PlayerDieSystem {
  static bool IsDie(const PlayerEntity& entity);

  // After a hit: without health left the player falls, and the stage is told.
  static void OnCheckDie(PlayerEntity& entity);
};

// Gathered experience becomes levels, with all that a new level brings. What comes within a second counts together.
class PlayerLevelSystem {
 public:
  void OnAddExpAndLevelUpCheck(int64_t amount);
  static int64_t GetNeedExpToNextLevel();
  static int OnSetLevelUp();  // as far as the experience goes; how many levels

 private:
  static Routine RaiseLevelsLater();
  static void OnLevelsGained(int count);

  Routine levelUpHandle;
};

// Counts the days that were played.
struct PlayerDataRecordSystem {
  static void OnSetPlayDaysPlus();
  static void OnSetLastPlayDateTime(DateTime time);
};

}  // namespace Tovalen

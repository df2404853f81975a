// What begins anew with each day of the game, at midnight UTC by the servers' clock.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

class TimerNewDayCheckSystem {
 public:
  static void OnCheckNewDay();  // when play begins, and whenever the servers tell the time
  static bool IsNewDay();

 private:
  static Routine StartNewDay();

  static inline Routine serverTimeCheckHandle;
};

class TimerNewDayStartSystem {
 public:
  static void OnReSet();  // the steps stand in the .cpp, where a feature adds its line
};

class TimerNewDayRecordSystem {
 public:
  static void OnAddNewDay(const std::string& day);  // yyyy-MM-dd
};

}  // namespace Tovalen

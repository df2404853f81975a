// Runs actions at their time by the server's clock, such as the end of a forging. They don't outlast the game; features
// add them anew at its start.
#pragma once

#include "engine/Action.h"
#include "engine/DateTime.h"

namespace Tovalen {

class TimerScheduleSystem {
 public:
  // One action for each key: a new one takes the place of the old.
  static void OnAddOrUpdateSchedule(std::string_view key, DateTime time, const Action& action);
  static void OnRemoveSchedule(std::string_view key);

  // Runs what is due, the earliest first. An action may add and remove others, also its own key.
  static void OnCheckAndPlaySchedule();
};

}  // namespace Tovalen

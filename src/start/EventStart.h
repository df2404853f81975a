// What the events that run now have to do when play begins, and on a new day. Each step may run again without harm.
#pragma once

namespace Tovalen {

struct EventStartSystem {
  static void OnStartEvent();
  static void OnNewDayEvent();
};

}  // namespace Tovalen

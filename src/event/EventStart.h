#pragma once

namespace Tovalen {

// What the events that run now have to do when play begins. Each step may run again without harm.
struct EventStartSystem {
  static void OnStartEvent();
};

}  // namespace Tovalen

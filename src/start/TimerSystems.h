// What runs by the clock of the game.
#pragma once

#include "engine/scene/Component.h"

namespace Tovalen {

// Carries the server's clock on with game time, and calls what has to be looked after every so often. Both stand still
// until play begins, at time scale 0, and while the game is in the background; the server's time puts that right.
class TimerRealtimeSystem : public Component {
 public:
  void OnStartTimeSet() { isTimerStart = true; }
  void OnFrame() override;

  // Time that the game didn't see pass counts as time away, whether it was in the background or the device slept: the hero
  // earns as much then as while the game isn't running.
  void OnTimeTold();

  void OnCheck1Seconds();
  void OnCheck60Seconds();
  void OnCheck180Seconds();
  void OnCheck600Seconds();
  void OnCheck3600Seconds();

 private:
  struct Period {
    double Seconds;
    void (TimerRealtimeSystem::*Check)();
    double Passed = 0;
  };
  std::array<Period, 5> periods{{{1, &TimerRealtimeSystem::OnCheck1Seconds},
                                 {60, &TimerRealtimeSystem::OnCheck60Seconds},
                                 {180, &TimerRealtimeSystem::OnCheck180Seconds},
                                 {600, &TimerRealtimeSystem::OnCheck600Seconds},
                                 {3600, &TimerRealtimeSystem::OnCheck3600Seconds}}};
  bool isTimerStart = false;
};

}  // namespace Tovalen

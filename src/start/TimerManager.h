// The clock of the game and what runs by it.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class TimerRealtimeSystem;

class TimerManager : public Singleton<TimerManager> {
 public:
  void OnInit();

  TimerRealtimeSystem* RealtimeSys = nullptr;  // moves the clock on; what is checked every second, minute, hour
};

}  // namespace Tovalen

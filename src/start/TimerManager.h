// The clock of the game and what runs by it.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class TimerRealtimeSystem;
class TimerScheduleSystem;

class TimerManager : public Singleton<TimerManager> {
 public:
  TimerManager();
  ~TimerManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<TimerScheduleSystem> ScheduleSys;  // what is to happen at a certain time
  TimerRealtimeSystem* RealtimeSys = nullptr;  // moves the clock on; what is checked every second, minute, hour
};

}  // namespace Tovalen

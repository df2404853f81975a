#include "start/TimerManager.h"

#include "start/TimerSystems.h"

namespace Tovalen {

TimerManager::TimerManager() = default;
TimerManager::~TimerManager() = default;

void TimerManager::OnInit() {
  ScheduleSys = std::make_unique<TimerScheduleSystem>();
  RealtimeSys = &GetObject().Add<TimerRealtimeSystem>();
  IsDone = true;
}

}  // namespace Tovalen

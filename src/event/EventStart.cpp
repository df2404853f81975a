#include "event/EventStart.h"

#include "common/CustomLog.h"
#include "event/AttendanceHoliday.h"
#include "event/AttendanceLoginDay.h"
#include "event/HotTime.h"

namespace Tovalen {

void EventStartSystem::OnStartEvent() {
  // In this order. Each one runs, whatever becomes of the others.
  for (void (*step)() : {
           &AttendanceLoginDayStartSystem::OnCheckFirstUserThenSet,
           &AttendanceHolidayStartSystem::OnCheckFirstUserOrPlayUser,
           &StatHotTimeSystem::OnCheck,
       }) {
    try {
      step();
    } catch (const std::exception& error) {
      CustomLog::ErrorStop(std::string("[EventStartSystem] OnStartEvent error: ") + error.what());
    }
  }
}

}  // namespace Tovalen

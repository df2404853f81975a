#include "start/EventStart.h"

#include "common/CustomLog.h"
#include "event/EventSeason.h"
#include "event/Exchange.h"
#include "event/HotTime.h"
#include "event/attendance/AttendanceDaily.h"
#include "event/attendance/AttendanceHoliday.h"
#include "event/attendance/AttendanceLoginDay.h"
#include "event/attendance/AttendancePass.h"
#include "minigame/EventSlotMachine.h"
#include "minigame/MaturingPot.h"
#include "minigame/SpinRoulette.h"
#include "start/AddressableManager.h"

namespace Tovalen {
namespace {

struct Step {
  std::string_view Name;
  void (*Do)();
};

// Each one runs, whatever becomes of the others.
void Run(std::initializer_list<Step> steps) {
  for (const Step& step : steps) CustomLog::DoOrTell("EventStartSystem", step.Name, step.Do);
}

// On a day that does without the tables of later, their trades aren't gone.
void ForgetTrades() {
  if (!AddressableFaultSystem::IsNoted()) ExchangeRecordClearSystem::OnCheckRemoveKeyToClearExchangeDic();
}

}  // namespace

void EventStartSystem::OnStartEvent() {
  Run({
      {"Exchange", &ForgetTrades},
      {"Seasons", &EventSeason::BindAll},
      {"Kitchen", &EventSlotMachineStartSystem::OnStartCheckPlayAndDailyCharge},
      {"Login days", &AttendanceLoginDayStartSystem::OnCheckFirstUserThenSet},
      {"Holiday", &AttendanceHolidayStartSystem::OnCheckFirstUserOrPlayUser},
      {"Patient plant", &EventMaturingPotStartSystem::OnStartCheckAndProcess},
      {"Lucky wheel", &SpinRouletteRecordSystem::OnStartCheckDataAndCharge},
      {"Attendance pass", &AttendancePassRecordSystem::OnSetNewDayAttendance},
      {"Happy hour", &StatHotTimeSystem::OnCheck},
  });
}

void EventStartSystem::OnNewDayEvent() {
  Run({
      {"Seasons", &EventSeason::BindAll},
      {"Kitchen", &EventSlotMachineStartSystem::OnStartCheckPlayAndDailyCharge},
      {"Holiday", &AttendanceHolidayStartSystem::OnCheckFirstUserOrPlayUser},
      {"Patient plant", &EventMaturingPotStartSystem::OnStartCheckAndProcess},
      {"Ripe fruits", &EventMaturingPotStartSystem::OnSendLeftBehind},
      {"Pass of the week", &AttendanceDailyRecordSystem::OnSendLeftBehind},
      {"Lucky wheel", &SpinRouletteRecordSystem::OnStartCheckDataAndCharge},
      {"Attendance pass", &AttendancePassRecordSystem::OnSetNewDayAttendance},
  });
}

}  // namespace Tovalen

// The gifts of a holiday.
#pragma once

#include "event/ui/AttendanceDays.h"
#include "event/ui/EventPage.h"

namespace Tovalen {

class AttendanceHolidayUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide)
  WIDGETS(SlotContentEnum, Slot_Content_Days)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit() override;
  static bool IsDue();
  static bool IsOver();

 private:
  void OnRefreshUI() override;
  void OnClaim();

  AttendanceDayList days;
};

extern EventScreen<AttendanceHolidayUIManager> AttendanceHolidayUIMgr;

}  // namespace Tovalen

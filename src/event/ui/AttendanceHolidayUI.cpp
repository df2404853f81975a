#include "event/ui/AttendanceHolidayUI.h"

#include "common/ui/Alert.h"
#include "common/ui/HelpPopupUI.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "event/EventSchedule.h"
#include "event/attendance/AttendanceHoliday.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {

EventScreen<AttendanceHolidayUIManager> AttendanceHolidayUIMgr{"AttendanceHolidayUI", EventEnum::Attendance_Holiday};

void AttendanceHolidayUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_Attendance_Holiday); });
  days.Make("HolidayDay", SlotContentOf(SlotContentEnum::Slot_Content_Days),
            {this, &AttendanceHolidayUIManager::OnClaim});
}

bool AttendanceHolidayUIManager::IsDue() {
  return AttendanceHolidayCheckSystem::IsRemainTodayClaimReward();
}

bool AttendanceHolidayUIManager::IsOver() {
  return AttendanceHolidayCheckSystem::IsEventAllClear();
}

void AttendanceHolidayUIManager::OnRefreshUI() {
  AttendanceHolidayStartSystem::OnCheckFirstUserOrPlayUser();
  const EventInfo* holiday = EventInfoSystem::GetEventInfoPair(EventEnum::Attendance_Holiday).second;
  Object& fair = *GetObject().Find("Get_Fair");
  fair.Find("Set_Event_Picture")->Get<Image>()->SetPicture(holiday->Tab_Icon_Address);
  SkinView::TryOn(*fair.Find("Get_Hero"), "");
  days.Show(AttendanceHolidayDays, "Lang_Default_N_Day",
            [](size_t day) { return EventSTO::GetInstance().AttendanceHolidayList[day].Is_Show_Shine; });
}

void AttendanceHolidayUIManager::OnClaim() {
  if (!AttendanceHolidayCheckSystem::IsPlayEvent()) return Alert::FlowNotice::Key("Lang_Default_Not_Yet");
  if (Claim::RunAll(AttendanceHolidayDays)) OnRefreshUI();
}

}  // namespace Tovalen

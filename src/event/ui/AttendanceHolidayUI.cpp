#include "event/ui/AttendanceHolidayUI.h"

#include "common/ui/Alert.h"
#include "common/ui/HelpPopupUI.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "event/AttendanceHoliday.h"

namespace Tovalen {

Screen<AttendanceHolidayUIManager> AttendanceHolidayUIMgr{"AttendanceHolidayUI"};

void AttendanceHolidayUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Back_Close).Click.Add({this, &AttendanceHolidayUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add({this, [] { Alert::Help::Key(HelpKeyEnum::Help_Attendance_Holiday); }});
  days.Make("DayCell", SlotContentOf(SlotContentEnum::Slot_Content_Days), [this](size_t index) { OnDay(index); });
}

void AttendanceHolidayUIManager::OnOpenUI() {
  if (!AttendanceHolidayCheckSystem::IsPlayEvent()) return Alert::FlowNotice::Key("Lang_Default_Not_Yet");
  OnPrepare(false);
  ShowPopup({this, &AttendanceHolidayUIManager::OnCloseUI});
}

void AttendanceHolidayUIManager::OnOpenUIForInventoryEmbed() {
  if (!AttendanceHolidayCheckSystem::IsPlayEvent()) return;
  OnPrepare(true);
  GetObject().SetActive(true);
}

void AttendanceHolidayUIManager::OnPrepare(bool isEmbedded) {
  AttendanceHolidayStartSystem::OnCheckFirstUserOrPlayUser();
  ButtonOf(ButtonEnum::Button_Back_Close).GetObject().SetActive(!isEmbedded);
  ObjectOf(GetObjectEnum::Get_Tab_Room).SetActive(isEmbedded);
  const EventInfo& info = *AttendanceHolidayInfoSystem::GetCurrentPlayEventInfoOrDefault();
  FillEventBanner(*GetObject().Find("Slot_Banner"), GetWord::Key(info.Name_Language_Key), info.End_Date_UTC_Time);
  OnRefreshUI();
}

void AttendanceHolidayUIManager::OnRefreshUI() {
  const std::vector<ClaimStep> steps = AttendanceHolidayDays.GetSteps();
  std::vector<AttendanceDay> rows;
  for (size_t i = 0; i < steps.size(); ++i) {
    rows.push_back(AttendanceDayOf(AttendanceHolidayDays, steps[i], GetWord::Key("Lang_Default_N_Day", {steps[i].Key}),
                                   EventSTO::GetInstance().AttendanceHolidayList[i].Is_Show_Shine));
  }
  days.Show(std::move(rows));
}

void AttendanceHolidayUIManager::OnDay(size_t index) {
  if (!AttendanceHolidayCheckSystem::IsPlayEvent()) return Alert::FlowNotice::Key("Lang_Default_Not_Yet");
  if (days.Days()[index].State != Kit::Day::Today) return TellAttendanceReward(days.Days()[index].PackKey);
  if (Claim::RunAll(AttendanceHolidayDays)) OnRefreshUI();
}

}  // namespace Tovalen

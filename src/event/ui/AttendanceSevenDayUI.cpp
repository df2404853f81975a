#include "common/ui/Alert.h"
#include "common/ui/Screen.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "engine/ui/Widgets.h"
#include "event/attendance/AttendanceSevenDay.h"
#include "event/ui/AttendanceDays.h"
#include "progress/MenuEntries.h"

namespace Tovalen {
namespace {

// The seven days of a season.
class AttendanceSevenDayUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Accept_Button, Button_Close)
  WIDGETS(WindowEnum, Window_Main)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &AttendanceSevenDayUIManager::OnCloseUI}); }

 private:
  static constexpr int daysShown = 7;

  Object& slotOf(int day) const { return *GetObject().Find("Slot_Day_" + std::to_string(day)); }
  void OnRefreshUI();  // each second: midnight may pass while it is open
  void OnAcceptButtonClick();
  void OnDay(std::string_view day);
};

Screen<AttendanceSevenDayUIManager> AttendanceSevenDayUIMgr{"AttendanceSevenDayUI"};

void AttendanceSevenDayUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Seven_Day_Event", [] { return !EventAttendanceSevenDaySystem::IsAllClearClaim(); });
  MenuEntrySystem::DotWhile("Seven_Day_Event", &EventAttendanceSevenDaySystem::IsRemainTodayClaimReward, DotFor::Gift);
}

void AttendanceSevenDayUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &AttendanceSevenDayUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Accept_Button).Click.Add({this, &AttendanceSevenDayUIManager::OnAcceptButtonClick});
  for (int day = 1; day <= daysShown; ++day) {
    slotOf(day).Find("Day_Button")->Get<Button>()->Click.Add(this, [this, day] { OnDay(std::to_string(day)); });
  }
  UpdateWhileShown(GetObject(), 1, {this, &AttendanceSevenDayUIManager::OnRefreshUI});
}

void AttendanceSevenDayUIManager::OnOpenUI() {
  if (EventAttendanceSevenDaySystem::GetCurrentEventKey().empty()) {
    return Alert::FlowNotice::Key("Lang_Attendance_Seven_Day_UI_Noting_Event");
  }
  ShowPopup({this, &AttendanceSevenDayUIManager::OnCloseUI});
}

void AttendanceSevenDayUIManager::OnRefreshUI() {
  const std::string event = EventAttendanceSevenDaySystem::GetCurrentEventKey();
  if (event.empty()) return OnCloseUI();
  const EventInfo& info = EventSTO::GetInstance().InfoDic.at(event);
  FillEventBanner(*GetObject().Find("Slot_Banner"), GetWord::Key(info.Name_Language_Key), info.End_Date_UTC_Time);
  for (const ClaimStep& step : AttendanceSevenDays.GetSteps()) {
    const int day = ClaimMarks::NumberOf(step.Key);
    if (day > daysShown) break;
    FillAttendanceDay(slotOf(day), AttendanceDayOf(AttendanceSevenDays, step,
                                                   GetWord::Key("Lang_Attendance_UI_Days", {day}), day == daysShown));
  }
  ButtonOf(ButtonEnum::Accept_Button).Interactable = EventAttendanceSevenDaySystem::IsRemainTodayClaimReward();
}

void AttendanceSevenDayUIManager::OnAcceptButtonClick() {
  EventAttendanceSevenDaySystem::OnTodayClaim();
  OnCloseUI();
}

void AttendanceSevenDayUIManager::OnDay(std::string_view day) {
  if (Claim::IsPossible(AttendanceSevenDays, day)) return OnAcceptButtonClick();
  const ClaimStep step = Claim::StepOf(AttendanceSevenDays, day);
  if (!step.PackKeys.empty()) TellAttendanceReward(step.PackKeys.front());
}

}  // namespace
}  // namespace Tovalen

#include "event/ui/AttendanceSevenDayUI.h"

#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "engine/ui/Widgets.h"
#include "event/AttendanceSevenDay.h"
#include "event/ui/AttendanceDays.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<AttendanceSevenDayUIManager> AttendanceSevenDayUIMgr{"AttendanceSevenDayUI"};

void AttendanceSevenDayUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &AttendanceSevenDayUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Accept_Button).Click.Add({this, &AttendanceSevenDayUIManager::OnAcceptButtonClick});
  for (int day = 1; day <= daysShown; ++day) {
    slotOf(day).Find("Day_Button")->Get<Button>()->Click.Add({this, [this, day] { OnItemInfoButton(day); }});
  }
  MenuEntrySystem::ShowWhile("Seven_Day_Event", [] { return !EventAttendanceSevenDaySystem::IsAllClearClaim(); });
  MenuEntrySystem::DotWhile("Seven_Day_Event", &EventAttendanceSevenDaySystem::IsRemainTodayClaimReward);
}

void AttendanceSevenDayUIManager::OnOpenUI() {
  const std::string event = EventAttendanceSevenDaySystem::GetCurrentEventKey();
  if (event.empty()) return Alert::FlowNotice::Key("Lang_Attendance_Seven_Day_UI_Noting_Event");
  const EventInfo& info = EventSTO::GetInstance().InfoDic.at(event);
  FillEventBanner(*GetObject().Find("Slot_Banner"), GetWord::Key(info.Name_Language_Key), info.End_Date_UTC_Time);
  for (const EventSevenDayAttendanceRowData& row : EventAttendanceSevenDaySystem::GetEventDataSortList(event)) {
    if (row.Day > daysShown) break;
    const bool isOver = row.Day <= EventAttendanceSevenDaySystem::GetClaimedCount(event);
    FillAttendanceDay(slotOf(row.Day), {GetWord::Key("Lang_Attendance_UI_Days", {row.Day}), row.Reward_Item_Pack_Key,
                                        isOver                                                        ? Kit::Day::Over
                                        : EventAttendanceSevenDaySystem::IsCurrentDay(event, row.Day) ? Kit::Day::Today
                                        : row.Day == daysShown ? Kit::Day::Special
                                                               : Kit::Day::Coming});
  }
  ButtonOf(ButtonEnum::Accept_Button).Interactable = EventAttendanceSevenDaySystem::IsRemainTodayClaimReward();
  ShowPopup({this, &AttendanceSevenDayUIManager::OnCloseUI});
}

void AttendanceSevenDayUIManager::OnAcceptButtonClick() {
  EventAttendanceSevenDaySystem::OnTodayClaim();
  OnCloseUI();
}

void AttendanceSevenDayUIManager::OnItemInfoButton(int day) {
  const auto rows =
      EventAttendanceSevenDaySystem::GetEventDataSortList(EventAttendanceSevenDaySystem::GetCurrentEventKey());
  const auto row = std::ranges::find(rows, day, &EventSevenDayAttendanceRowData::Day);
  if (row != rows.end()) TellAttendanceReward(row->Reward_Item_Pack_Key);
}

}  // namespace Tovalen

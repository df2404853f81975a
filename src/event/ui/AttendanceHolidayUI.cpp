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
  days.Make("DayCell", SlotContentOf(SlotContentEnum::Slot_Content_Days),
            [this](size_t index) { OnClaimButton(static_cast<int>(index) + 1); });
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
  const std::string event = AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull();
  std::vector<AttendanceDay> rows;
  for (const AttendanceHolidayRowData& row : EventSTO::GetInstance().AttendanceHolidayList) {
    rows.push_back({GetWord::Key("Lang_Default_N_Day", {row.Day}), row.Reward_Item_Pack_Key,
                    AttendanceHolidayCheckSystem::IsClaimed(event, row.Day)      ? Kit::Day::Over
                    : AttendanceHolidayCheckSystem::IsCurrentDay(event, row.Day) ? Kit::Day::Today
                    : row.Is_Show_Shine                                          ? Kit::Day::Special
                                                                                 : Kit::Day::Coming});
  }
  days.Show(std::move(rows));
}

void AttendanceHolidayUIManager::OnClaimButton(int day) {
  const std::string event = AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull();
  if (event.empty()) return Alert::FlowNotice::Key("Lang_Default_Not_Yet");
  if (!AttendanceHolidayCheckSystem::IsCurrentDay(event, day)) {
    return TellAttendanceReward(days.Days()[static_cast<size_t>(day) - 1].PackKey);
  }
  if (AttendanceHolidayClaimSystem::OnAllClaimProcess(event) > 0) OnRefreshUI();
}

}  // namespace Tovalen

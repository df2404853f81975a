#include "event/ui/RotationAttendanceUI.h"

#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "engine/ui/Widgets.h"
#include "event/RotationAttendance.h"
#include "guide/GuideQuest.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<RotationAttendanceUIManager> RotationAttendanceUIMgr{"RotationAttendanceUI"};

namespace {

bool IsGiftWaiting() {
  return RotationAttendanceCheckSystem::IsPlayingEvent() && RotationAttendanceCheckSystem::IsPossibleClaimTodayReward();
}

}  // namespace

void RotationAttendanceUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &RotationAttendanceUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Accept_Button).Click.Add({this, &RotationAttendanceUIManager::OnAcceptButtonClick});
  days.Make("AttendanceItemSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Days));
  MenuEntrySystem::ShowWhile("Attendance_Month", &RotationAttendanceCheckSystem::IsPlayingEvent);
  MenuEntrySystem::DotWhile("Attendance_Month", &IsGiftWaiting);
}

void RotationAttendanceUIManager::OnAutoOpenUI() {
  if (GuideQuestCheckSystem::IsGuideQuestClearAndClaimed("GQ_Attendance") && IsGiftWaiting()) OnForceOpenUI();
}

void RotationAttendanceUIManager::OnForceOpenUI() {
  if (!RotationAttendanceCheckSystem::IsPlayingEvent()) return;
  const bool isWaiting = IsGiftWaiting();
  if (isWaiting) RotationAttendanceNewDaySystem::OnCheckNewDay();
  const int last = RotationAttendanceClaimSystem::GetLastClaimDay();
  std::vector<AttendanceDay> rows;
  for (const EventRotationAttendanceRowData& row : EventSTO::GetInstance().RotationAttendanceList) {
    const bool isToday = row.Day == last + 1 && isWaiting;
    const bool isBig = row.Day % 7 == 0;  // the end of each week
    rows.push_back({GetWord::Key("Lang_Rotation_Attendance_UI_N_Day", {row.Day}), row.Reward_Item_Pack_Key,
                    row.Day <= last ? Kit::Day::Over
                    : isToday       ? Kit::Day::Today
                    : isBig         ? Kit::Day::Special
                                    : Kit::Day::Coming});
  }
  days.Show(std::move(rows));
  TextOf(TextEnum::Set_Accept)
      .SetText(GetWord::Key(isWaiting ? "Lang_Rotation_Attendance_UI_Accept" : "Lang_Default_UI_Close"));
  ShowPopup({this, &RotationAttendanceUIManager::OnCloseUI});
}

void RotationAttendanceUIManager::OnAcceptButtonClick() {
  if (!IsGiftWaiting() || RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress()) OnCloseUI();
}

}  // namespace Tovalen

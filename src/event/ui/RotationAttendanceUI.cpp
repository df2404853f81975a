#include "event/ui/RotationAttendanceUI.h"

#include "common/ui/WhenFree.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/QuestRecords.h"
#include "engine/ui/Widgets.h"
#include "event/attendance/RotationAttendance.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<RotationAttendanceUIManager> RotationAttendanceUIMgr{"RotationAttendanceUI"};

namespace {

bool IsGiftWaiting() {
  return RotationAttendanceCheckSystem::IsPlayingEvent() && RotationAttendanceCheckSystem::IsPossibleClaimTodayReward();
}

}  // namespace

void RotationAttendanceUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Attendance_Month", &RotationAttendanceCheckSystem::IsPlayingEvent);
  MenuEntrySystem::DotWhile("Attendance_Month", &IsGiftWaiting, DotFor::Gift);
}

void RotationAttendanceUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &RotationAttendanceUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Accept_Button).Click.Add({this, &RotationAttendanceUIManager::OnAcceptButtonClick});
  days.Make("AttendanceItemSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Days),
            {this, &RotationAttendanceUIManager::OnAcceptButtonClick});
  UpdateWhileShown(GetObject(), 1, {this, &RotationAttendanceUIManager::OnRefreshUI});
}

void RotationAttendanceUIManager::OnAutoOpenUI() {
  WhenFree::Open({this, &RotationAttendanceUIManager::OnOpenForGift});
}

void RotationAttendanceUIManager::OnOpenForGift() {
  const bool isKnown = std::ranges::count(GetData::PlayerQuestData().GuideQuestClearList, "GQ_Attendance") > 0;
  if (isKnown && IsGiftWaiting()) OnForceOpenUI();
}

void RotationAttendanceUIManager::OnForceOpenUI() {
  if (RotationAttendanceCheckSystem::IsPlayingEvent()) ShowPopup({this, &RotationAttendanceUIManager::OnCloseUI});
}

void RotationAttendanceUIManager::OnRefreshUI() {
  const bool isWaiting = IsGiftWaiting();
  if (isWaiting) RotationAttendanceNewDaySystem::OnCheckNewDay();
  const auto isEndOfWeek = [](size_t day) { return (day + 1) % 7 == 0; };
  days.Show(RotationAttendanceDays, "Lang_Rotation_Attendance_UI_N_Day", isEndOfWeek);
  TextOf(TextEnum::Set_Accept)
      .SetText(GetWord::Key(isWaiting ? "Lang_Rotation_Attendance_UI_Accept" : "Lang_Default_UI_Close"));
}

void RotationAttendanceUIManager::OnAcceptButtonClick() {
  if (!IsGiftWaiting() || RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress()) OnCloseUI();
}

}  // namespace Tovalen

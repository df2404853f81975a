#include "event/ui/AttendanceLoginDayUI.h"

#include "common/ui/GetScrollRect.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "event/AttendanceLoginDay.h"
#include "item/ItemPack.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<AttendanceLoginDayUIManager> AttendanceLoginDayUIMgr{"AttendanceLoginDayUI"};

using Check = AttendanceLoginDayCheckSystem;

void AttendanceLoginDaySlotUIEntity::OnInit() {
  constexpr float size = 132;
  items.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward_Item), size);
}

void AttendanceLoginDaySlotUIEntity::OnUpdateUI(const ClaimStep& day) {
  const ClaimState state = Claim::StateOf(AttendanceLoginDays, day);
  items.Show(ItemPackSystem::GetItemPackList(day.PackKeys));
  TextOf(TextEnum::Set_Day).SetText(GetWord::Key("Lang_Attendance_Login_Day_UI_Day_N", {day.Key}));
  ObjectOf(GetObjectEnum::Get_Claimed_Layer).SetActive(state == ClaimState::Claimed);
  ObjectOf(GetObjectEnum::Get_Possible_Claim_Layer).SetActive(state == ClaimState::Possible);
}

void AttendanceLoginDayUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Back_Close).Click.Add({this, &AttendanceLoginDayUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Claim).Click.Add({this, &AttendanceLoginDayUIManager::OnClaimButton});
  days.Make(
      "AttendanceLoginDaySlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Days),
      [](AttendanceLoginDaySlotUIEntity& slot) { slot.OnInit(); },
      [](AttendanceLoginDaySlotUIEntity& slot, const ClaimStep& day) { slot.OnUpdateUI(day); });
  MenuEntrySystem::ShowWhile("Event_Attendance_Login_Day", &Check::IsShown);
  MenuEntrySystem::DotWhile("Event_Attendance_Login_Day", &Check::IsPossibleClaimRewardEvenOne, DotFor::Gift);
}

void AttendanceLoginDayUIManager::OnOpenUI() {
  if (!Check::IsShown()) return;
  AttendanceLoginDayStartSystem::OnCheckFirstUserThenSet();
  OnRefreshUI();
  ShowPopup({this, &AttendanceLoginDayUIManager::OnCloseUI});
}

void AttendanceLoginDayUIManager::OnRefreshUI() {
  constexpr float way = 176;  // from one day to the next
  days.Show(AttendanceLoginDays.GetSteps());
  const auto come = std::ranges::count_if(days.Rows(), [](const ClaimStep& day) {
    const ClaimState state = Claim::StateOf(AttendanceLoginDays, day);
    return state == ClaimState::Claimed || state == ClaimState::Possible;
  });
  ObjectOf(GetObjectEnum::Get_Sun).LocalPosition = {0, way * static_cast<float>(std::max<std::ptrdiff_t>(come - 1, 0)),
                                                    0};
  ButtonOf(ButtonEnum::Button_Claim).Interactable = Check::IsPossibleClaimRewardEvenOne();
  const int last = AttendanceLoginDayRecordSystem::GetLastClaimDayCount();
  if (last < 1 || last > static_cast<int>(days.Slots().size())) return;
  GetScrollRect::ScrollToBeTop(*ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>(),
                               days.Slots()[static_cast<size_t>(last) - 1]->GetObject());
}

void AttendanceLoginDayUIManager::OnClaimButton() {
  if (!AttendanceLoginDayRecordSystem::OnClaimProcess()) return;
  OnRefreshUI();
  if (Check::IsEventAllClear()) OnCloseUI();
}

}  // namespace Tovalen

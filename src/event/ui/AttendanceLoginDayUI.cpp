#include "common/ui/GetScrollRect.h"
#include "common/ui/Screen.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "engine/loop/Routine.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "event/attendance/AttendanceLoginDay.h"
#include "item/ItemPack.h"
#include "item/ui/ItemToasts.h"
#include "item/ui/RewardRow.h"
#include "progress/Claim.h"
#include "progress/MenuEntries.h"

namespace Tovalen {
namespace {

class AttendanceLoginDaySlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Day_Button)  // over all gifts of a day that can be claimed
  WIDGETS(TextEnum, Set_Day, Set_Lang_Attendance_Login_Day_UI_Today)
  WIDGETS(ImageEnum, Set_Mark)
  WIDGETS(SlotContentEnum, Slot_Content_Reward_Item, Slot_Content_Reward_Today)
  WIDGETS(GetObjectEnum, Get_Stop, Get_Card, Get_Ring, Get_Ground, Get_Name, Get_Dot)

  void OnInit();
  void OnUpdateUI(const ClaimStep& day);
  void LetGiftsHop();

 private:
  RewardRow items, itemsOfToday;
};

// The gifts of a new player's first days.
class AttendanceLoginDayUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Claim)
  WIDGETS(SlotContentEnum, Slot_Content_Days)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Scroll_View, Get_Sun, Get_Way)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &AttendanceLoginDayUIManager::OnCloseUI}); }

 private:
  void ShowToday();
  void OnRefreshUI();
  void LetSunRise();
  void OnClaimButton();
  Routine LetGiftsHop(std::vector<AttendanceLoginDaySlotUIEntity*> claimed);

  SlotList<AttendanceLoginDaySlotUIEntity, ClaimStep> days;
  int shownDay = 0;
};

Screen<AttendanceLoginDayUIManager> AttendanceLoginDayUIMgr{"AttendanceLoginDayUI"};

using Check = AttendanceLoginDayCheckSystem;

constexpr float DayHeight = 152, TodayHeight = 300, Gap = 16;

int Today() {
  return std::clamp(AttendanceLoginDayRecordSystem::GetCurrentDayCount(), 1,
                    static_cast<int>(AttendanceLoginDays.GetSteps().size()));
}

void AttendanceLoginDaySlotUIEntity::OnInit() {
  items.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward_Item), 118);
  itemsOfToday.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward_Today), 184);
}

void AttendanceLoginDaySlotUIEntity::OnUpdateUI(const ClaimStep& day) {
  const ClaimState state = Claim::StateOf(AttendanceLoginDays, day);
  const bool isDue = state == ClaimState::Possible, isClaimed = state == ClaimState::Claimed;
  const int number = static_cast<int>(day.Goal);
  const bool isToday = number == Today(), isLast = day.Key == AttendanceLoginDays.GetSteps().back().Key;
  UIRect::Of(GetObject())->SetSize({1020, isToday ? TodayHeight : DayHeight});
  UIRect::Of(ObjectOf(GetObjectEnum::Get_Card))->SetSize({isToday ? 694.f : 722.f, isToday ? TodayHeight : DayHeight});
  ObjectOf(GetObjectEnum::Get_Stop).SetActive(!isToday);
  ObjectOf(GetObjectEnum::Get_Stop).Get<Image>()->SetBox(number < Today() ? "way-day-gone" : "way-day");
  ButtonOf(ButtonEnum::Day_Button).GetObject().SetActive(isDue);
  ObjectOf(GetObjectEnum::Get_Ring).SetActive(isDue);
  ObjectOf(GetObjectEnum::Get_Dot).SetActive(isDue);
  ObjectOf(GetObjectEnum::Get_Ground).Get<Image>()->SetBox(isDue ? "day-open" : isClaimed ? "day-gone" : "day-coming");

  const auto gifts = ItemPackSystem::GetItemPackList(day.PackKeys);
  Object& small = SlotContentOf(SlotContentEnum::Slot_Content_Reward_Item);
  Object& large = SlotContentOf(SlotContentEnum::Slot_Content_Reward_Today);
  (isToday ? itemsOfToday : items).Show(gifts);
  small.SetActive(!isToday);
  large.SetActive(isToday);
  UIRect::Of(small)->Alpha = UIRect::Of(large)->Alpha = isClaimed ? 0.6f : 1;

  const float size = isToday ? 1.5f : 1;
  ObjectOf(GetObjectEnum::Get_Name).LocalScale = {size, size, 1};
  TextOf(TextEnum::Set_Day).SetText(GetWord::Key("Lang_Attendance_Login_Day_UI_Day_N", {day.Key}));
  TextOf(TextEnum::Set_Lang_Attendance_Login_Day_UI_Today).GetObject().SetActive(isToday);
  ImageOf(ImageEnum::Set_Mark).SetPicture(isClaimed ? "Icon_Check" : isDue ? "" : isLast ? "🎁" : "☁️");
}

// They hop out, and the tick follows.
void AttendanceLoginDaySlotUIEntity::LetGiftsHop() {
  constexpr float height = 56;
  constexpr double seconds = 0.3, tickSeconds = 0.2;
  for (const auto row : {SlotContentEnum::Slot_Content_Reward_Item, SlotContentEnum::Slot_Content_Reward_Today}) {
    Object& gifts = SlotContentOf(row);
    Tween::Value(gifts, 0, 1, seconds, [&gifts](double way) {
      gifts.LocalPosition = {0, -height * static_cast<float>(std::sin(way * std::numbers::pi)), 0};
    });
  }
  Object& tick = ImageOf(ImageEnum::Set_Mark).GetObject();
  Tween::KillAll(tick);
  tick.LocalScale = {0, 0, 1};
  Tween::Scale(tick, 1, tickSeconds).SetEase(Ease::OutBack).SetDelay(seconds);
}

void AttendanceLoginDayUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Event_Attendance_Login_Day", &Check::IsShown);
  MenuEntrySystem::DotWhile("Event_Attendance_Login_Day", &Check::IsPossibleClaimRewardEvenOne, DotFor::Gift);
}

void AttendanceLoginDayUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Back_Close).Click.Add({this, &AttendanceLoginDayUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Claim).Click.Add({this, &AttendanceLoginDayUIManager::OnClaimButton});
  days.Make(
      "AttendanceLoginDaySlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Days),
      [this](AttendanceLoginDaySlotUIEntity& slot) {
        slot.OnInit();
        slot.ButtonOf(AttendanceLoginDaySlotUIEntity::ButtonEnum::Day_Button)
            .Click.Add({this, &AttendanceLoginDayUIManager::OnClaimButton});
      },
      [](AttendanceLoginDaySlotUIEntity& slot, const ClaimStep& day) { slot.OnUpdateUI(day); });
  UpdateWhileShown(GetObject(), 1, {this, [this] {
                                      if (Today() != shownDay) ShowToday();  // midnight has passed
                                    }});
}

void AttendanceLoginDayUIManager::OnOpenUI() {
  if (!Check::IsShown()) return;
  AttendanceLoginDayStartSystem::OnCheckFirstUserThenSet();
  ShowToday();
  ShowPopup({this, &AttendanceLoginDayUIManager::OnCloseUI});
}

void AttendanceLoginDayUIManager::ShowToday() {
  shownDay = Today();
  OnRefreshUI();
  LetSunRise();
}

void AttendanceLoginDayUIManager::OnRefreshUI() {
  days.Show(AttendanceLoginDays.GetSteps());
  ButtonOf(ButtonEnum::Button_Claim).Interactable = Check::IsPossibleClaimRewardEvenOne();
  const int last = AttendanceLoginDayRecordSystem::GetLastClaimDayCount();
  if (last < 1 || last > static_cast<int>(days.Slots().size())) return;
  GetScrollRect::ScrollToBeTop(*ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>(),
                               days.Slots()[static_cast<size_t>(last) - 1]->GetObject());
}

// From yesterday to today.
void AttendanceLoginDayUIManager::LetSunRise() {
  constexpr float way = DayHeight + Gap;
  const float today = way * static_cast<float>(Today() - 1);
  Object& sun = ObjectOf(GetObjectEnum::Get_Sun);
  Tween::KillAll(sun);
  sun.LocalPosition = {0, std::max(today - way, 0.f), 0};
  Tween::Value(sun, sun.LocalPosition.Y, today, 0.7, [&sun](double y) {
    sun.LocalPosition = {0, static_cast<float>(y), 0};
  });
  ObjectOf(GetObjectEnum::Get_Way).SetActive(today > 0);
  UIRect::Of(ObjectOf(GetObjectEnum::Get_Way))->SetSize({26, today});
}

void AttendanceLoginDayUIManager::OnClaimButton() {
  std::vector<AttendanceLoginDaySlotUIEntity*> due;
  for (size_t i = 0; i < days.Rows().size(); ++i) {
    if (Claim::StateOf(AttendanceLoginDays, days.Rows()[i]) == ClaimState::Possible) due.push_back(days.Slots()[i]);
  }
  if (!AttendanceLoginDayRecordSystem::OnClaimProcess()) return;
  OnRefreshUI();
  if (Check::IsEventAllClear()) return OnCloseUI();
  LetGiftsHop(std::move(due)).TieTo(GetObject());
}

// From top to bottom, once the player has seen what was in them.
Routine AttendanceLoginDayUIManager::LetGiftsHop(std::vector<AttendanceLoginDaySlotUIEntity*> claimed) {
  constexpr double apart = 0.1;
  co_await Until([] { return !ToastGetItemPopupUIMgr.IsOpen(); });
  for (AttendanceLoginDaySlotUIEntity* day : claimed) {
    day->LetGiftsHop();
    co_await RealSeconds(apart);
  }
}

}  // namespace
}  // namespace Tovalen

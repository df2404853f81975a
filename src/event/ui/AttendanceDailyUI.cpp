#include "common/ui/SlotList.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "engine/ui/Widgets.h"
#include "event/attendance/AttendanceDaily.h"
#include "event/ui/AttendanceDays.h"
#include "event/ui/EventPage.h"
#include "progress/Claim.h"
#include "progress/ui/ClaimView.h"
#include "shop/ShopInfo.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {
namespace {

class AttendanceDailyDaySlotUIEntity : public UIBase {
 public:
  WIDGETS(GetObjectEnum, Get_Paid)
};

// The seven days of this week.
class AttendanceDailyUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Claim, Button_Pass_Purchase)
  WIDGETS(TextEnum, Set_Purchase_Price)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit() override;
  static bool IsDue();
  static bool IsOver();  // no week holds this moment

 private:
  void OnRefreshUI() override;
  DateTime GetEnd(const EventInfo& event) const override;  // of the week
  void OnShowDay(AttendanceDailyDaySlotUIEntity& slot, const ClaimStep& day) const;
  void OnClaimButton();
  void ShowPurchase();

  std::string currentWeekKey;
  SlotList<AttendanceDailyDaySlotUIEntity, ClaimStep> days;
};

EventScreen<AttendanceDailyUIManager> AttendanceDailyUIMgr{"AttendanceDailyUI", EventEnum::Attendance_Daily};

using Check = AttendanceDailyCheckSystem;

enum Column : uint8_t { Free, Pass };

// A week without a pass shows none.
bool HasPassTrack(std::string_view weekKey) {
  return Check::HasPass(weekKey) || !AttendanceDailyInfoSystem::GetPassShopKeyOrNull(weekKey).empty();
}

void AttendanceDailyUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Claim).Click.Add({this, &AttendanceDailyUIManager::OnClaimButton});
  ButtonOf(ButtonEnum::Button_Pass_Purchase).Click.Add(this, [this] {
    AttendanceDailyRecordSystem::OnPurchaseButton(currentWeekKey, {this, &AttendanceDailyUIManager::OnRefreshUI});
  });
  days.Make(
      "AttendanceDailyDaySlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Reward),
      [this](AttendanceDailyDaySlotUIEntity& slot) {
        const auto touch = [this, &slot](size_t column) {
          const size_t index = static_cast<size_t>(std::ranges::find(days.Slots(), &slot) - days.Slots().begin());
          const ClaimStep& day = days.Rows()[index];
          const ClaimState state = Claim::StateOf(Check::Claims(currentWeekKey), day, column);
          if (state == ClaimState::Possible) return OnClaimButton();
          TellAttendanceReward(day.PackKeys[column]);
        };
        slot.GetObject().Find("Day_Button")->Get<Button>()->Click.Add(&slot, [touch] { touch(Free); });
        slot.GetObject().Find("Item_Button")->Get<Button>()->Click.Add(&slot, [touch] { touch(Pass); });
      },
      [this](AttendanceDailyDaySlotUIEntity& slot, const ClaimStep& day) { OnShowDay(slot, day); });
  UpdateWhileShown(GetObject(), 1, {this, [this] {
                                      const bool isForSale = ButtonOf(ButtonEnum::Button_Pass_Purchase).Interactable;
                                      if (isForSale == Check::HasPass(currentWeekKey)) OnRefreshUI();  // paid just now
                                    }});
}

bool AttendanceDailyUIManager::IsDue() {
  return Check::HasAnyClaimableReward(AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull());
}

bool AttendanceDailyUIManager::IsOver() {
  return AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull().empty();
}

DateTime AttendanceDailyUIManager::GetEnd(const EventInfo& event) const {
  const AttendanceDailyWeekInfoData* week =
      AttendanceDailyInfoSystem::GetWeekInfo(AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull());
  return week ? week->End_Date_UTC_Time : event.End_Date_UTC_Time;
}

void AttendanceDailyUIManager::OnRefreshUI() {
  currentWeekKey = AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull();
  days.Show(Check::Claims(currentWeekKey).GetSteps());
  SkinView::TryOn(*GetObject().Find("Get_Hero"), "");
  ButtonOf(ButtonEnum::Button_Claim).Interactable = Check::HasAnyClaimableReward(currentWeekKey);
  ShowPurchase();
}

void AttendanceDailyUIManager::ShowPurchase() {
  const bool isBought = Check::HasPass(currentWeekKey);
  Button& button = ButtonOf(ButtonEnum::Button_Pass_Purchase);
  button.GetObject().SetActive(HasPassTrack(currentWeekKey));
  button.Interactable = !isBought;
  TextOf(TextEnum::Set_Purchase_Price)
      .SetText(isBought ? GetWord::Key("Lang_Event_Slot_Machine_UI_Pass_Owned")
                        : LiveText(PurchasePriceTextSystem::GetPriceText(
                              AttendanceDailyInfoSystem::GetPassShopKeyOrNull(currentWeekKey))));
}

void AttendanceDailyUIManager::OnShowDay(AttendanceDailyDaySlotUIEntity& slot, const ClaimStep& day) const {
  const ClaimTrack claims = Check::Claims(currentWeekKey);
  const bool isLast = day.Key == "7";
  FillAttendanceDay(*slot.GetObject().Find("Slot_Free"),
                    AttendanceDayOf(claims, day, GetWord::Key("Lang_Default_N_Day", {day.Key}), isLast));
  const bool isShown = HasPassTrack(currentWeekKey);
  slot.ObjectOf(AttendanceDailyDaySlotUIEntity::GetObjectEnum::Get_Paid).SetActive(isShown);
  if (!isShown) return;
  Kit::Item item = ClaimView::RewardOf(claims, day, Pass);
  item.IsKept = !Check::HasPass(currentWeekKey);  // also of the days that are still to come
  Kit::Fill(*slot.GetObject().Find("Slot_Paid"), item);
}

void AttendanceDailyUIManager::OnClaimButton() {
  AttendanceDailyRecordSystem::OnClaimAll(currentWeekKey);
  OnRefreshUI();
}

}  // namespace
}  // namespace Tovalen

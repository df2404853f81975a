#include "event/ui/AttendanceDailyUI.h"

#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "event/AttendanceDaily.h"
#include "event/ui/AttendanceDays.h"
#include "item/ItemPack.h"

namespace Tovalen {

Screen<AttendanceDailyUIManager> AttendanceDailyUIMgr{"AttendanceDailyUI"};

namespace {

using Check = AttendanceDailyCheckSystem;

// A week without a pass shows none.
bool HasPassTrack(std::string_view weekKey) {
  return Check::HasPass(weekKey) || !AttendanceDailyInfoSystem::GetPassShopKeyOrNull(weekKey).empty();
}

}  // namespace

void AttendanceDailyUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Back_Close).Click.Add({this, &AttendanceDailyUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Claim).Click.Add({this, &AttendanceDailyUIManager::OnClaimButton});
  days.Make(
      "AttendanceDailyDaySlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Reward),
      [this](AttendanceDailyDaySlotUIEntity& slot) {
        const auto tell = [this, &slot](PackKey AttendanceDailyRowData::*pack) {
          const size_t index = static_cast<size_t>(std::ranges::find(days.Slots(), &slot) - days.Slots().begin());
          TellAttendanceReward(days.Rows()[index].*pack);
        };
        slot.GetObject().Find("Day_Button")->Get<Button>()->Click.Add({&slot, [tell] {
                                                                         tell(&AttendanceDailyRowData::Free_Pack_Key);
                                                                       }});
        slot.GetObject().Find("Item_Button")->Get<Button>()->Click.Add({&slot, [tell] {
                                                                          tell(&AttendanceDailyRowData::Pass_Pack_Key);
                                                                        }});
      },
      [this](AttendanceDailyDaySlotUIEntity& slot, const AttendanceDailyRowData& row) { OnShowDay(slot, row); });
}

void AttendanceDailyUIManager::OnOpenUI() {
  if (OnPrepareOpenCommon(false)) ShowPopup({this, &AttendanceDailyUIManager::OnCloseUI});
}

void AttendanceDailyUIManager::OnOpenUIForInventoryEmbed() {
  if (OnPrepareOpenCommon(true)) GetObject().SetActive(true);
}

bool AttendanceDailyUIManager::OnPrepareOpenCommon(bool isEmbedded) {
  currentWeekKey = AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull();
  if (!AttendanceDailyInfoSystem::IsEventPlaying() || currentWeekKey.empty()) {
    Alert::FlowNotice::Key("Lang_Default_Not_Yet");
    return false;
  }
  ButtonOf(ButtonEnum::Button_Back_Close).GetObject().SetActive(!isEmbedded);
  ObjectOf(GetObjectEnum::Get_Tab_Room).SetActive(isEmbedded);
  FillEventBanner(*GetObject().Find("Slot_Banner"), GetWord::Key("Lang_Attendance_Daily_UI_Title"),
                  AttendanceDailyInfoSystem::GetWeekInfo(currentWeekKey)->End_Date_UTC_Time);
  OnRefreshUI();
  return true;
}

void AttendanceDailyUIManager::OnRefreshUI() {
  days.Show(AttendanceDailyInfoSystem::GetRewardDataList(currentWeekKey));
  ButtonOf(ButtonEnum::Button_Claim).Interactable = Check::HasAnyClaimableReward(currentWeekKey);
}

void AttendanceDailyUIManager::OnShowDay(AttendanceDailyDaySlotUIEntity& slot,
                                         const AttendanceDailyRowData& row) const {
  constexpr int lastDay = 7;
  FillAttendanceDay(*slot.GetObject().Find("Slot_Free"),
                    {GetWord::Key("Lang_Default_N_Day", {row.Day}), row.Free_Pack_Key,
                     Check::IsFreeClaimed(currentWeekKey, row.Day)           ? Kit::Day::Over
                     : Check::IsClaimableFreeReward(currentWeekKey, row.Day) ? Kit::Day::Today
                     : row.Day == lastDay                                    ? Kit::Day::Special
                                                                             : Kit::Day::Coming});
  const bool isShown = HasPassTrack(currentWeekKey);
  slot.ObjectOf(AttendanceDailyDaySlotUIEntity::GetObjectEnum::Get_Paid).SetActive(isShown);
  if (!isShown) return;
  Kit::Item item = Kit::ItemOf(ItemPackSystem::GetFirstItemKey(row.Pass_Pack_Key),
                               ItemPackSystem::GetFirstItemAmount(row.Pass_Pack_Key));
  item.IsKept = !Check::HasPass(currentWeekKey);
  item.IsClaimed = Check::IsPassClaimed(currentWeekKey, row.Day);
  item.CanClaim = Check::IsClaimablePassReward(currentWeekKey, row.Day);
  Kit::Fill(*slot.GetObject().Find("Slot_Paid"), item);
}

void AttendanceDailyUIManager::OnClaimButton() {
  AttendanceDailyRecordSystem::OnClaimAll(currentWeekKey);
  OnRefreshUI();
}

}  // namespace Tovalen

#include "content/MissionQuest.h"

#include "common/GetChance.h"
#include "common/GetDataRealTime.h"
#include "content/ClassChallenge.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/MissionQuestSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "partner/Partner.h"
#include "progress/Tries.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

using Info = MissionQuestInfoSystem;
using enum MissionQuestState;

const MissionQuestSTO& Table() {
  return MissionQuestSTO::GetInstance();
}

const MissionQuestInfo& PlaceOf(int slot) {
  return Table().MissionQuestInfoList.at(static_cast<size_t>(slot));
}

std::vector<MissionQuestPlayRowData>& Rows() {
  return GetData::PlayerContentData().MissionQuestPlayList;
}

MissionQuestPlayRowData& RowOf(int slot) {
  return Rows().at(static_cast<size_t>(slot));
}

Tries Resets() {
  return {.Free = Table().MissionQuestSetting.Charge_Reset_Point,
          .Ticket = Table().MissionQuestSetting.Reset_Need_Item_Key,
          .Used = &GetData::PlayerContentData().MissionQuestDailyResetCount};
}

// Draws an errand by weight. As long as there are enough, each hangs on the board only once, and `isAnother` also rules
// out the one that hung here. It stays until it was run: whoever looks again sees the same one.
void PinUp(int slot, bool isAnother) {
  std::vector<std::string> keys;
  std::vector<float> rates;
  const auto gather = [&](const std::set<std::string>& except) {
    for (const auto& [key, order] : Table().MissionQuestOrderInfoDic) {
      if (order.Order_Level != PlaceOf(slot).Order_Level || except.contains(key)) continue;
      keys.push_back(key);
      rates.push_back(order.Pick_Rate);
    }
  };
  std::set<std::string> taken;
  for (int other = 0; other < static_cast<int>(Rows().size()); ++other) {
    if (other != slot || isAnother) taken.insert(RowOf(other).OrderKey);
  }
  gather(taken);
  if (keys.empty() && isAnother) gather({RowOf(slot).OrderKey});
  if (keys.empty()) gather({});
  MissionQuestPlayRowData& row = RowOf(slot);
  row.OrderKey = keys.empty() ? "" : GetChance::WeightRandomIndexToKey(keys, rates);
  if (!Period::Day.IsNow(row.LastPlayDateInt)) row.LastPlayDateInt = 0;
}

bool IsAnySlot(const std::function<bool(int slot)>& is) {
  const auto count = static_cast<int>(std::min(Rows().size(), Table().MissionQuestInfoList.size()));
  for (int slot = 0; slot < count; ++slot) {
    if (is(slot)) return true;
  }
  return false;
}

void ComeHome(MissionQuestPlayRowData& row) {
  row.StartDateTime = {};
  row.PlayPartnerKeyList.clear();
}

}  // namespace

int MissionQuestInfoSystem::GetFullSlotCount() {
  return static_cast<int>(Table().MissionQuestInfoList.size());
}

MissionQuestState MissionQuestInfoSystem::GetState(int slot) {
  MissionQuestPlayRowData& row = RowOf(slot);
  if (row.StartDateTime.IsSet()) return GetRemainSeconds(slot) > 0 ? Playing : Complete;
  if (!ClassChallengeCheckSystem::IsClassLevelConditionMet(PlaceOf(slot).Open_Class_Level_Condition)) return Locked;
  return Period::Day.IsNow(row.LastPlayDateInt) ? ClearedToday : Idle;
}

const MissionQuestOrderInfo* MissionQuestInfoSystem::GetMissionQuestOrderInfo(int slot) {
  return Table().MissionQuestOrderInfoDic.Find(RowOf(slot).OrderKey);
}

double MissionQuestInfoSystem::GetRemainSeconds(int slot) {
  const MissionQuestOrderInfo* order = GetMissionQuestOrderInfo(slot);
  const double gone = (GetDataRealTime.ServerDateTime - RowOf(slot).StartDateTime).TotalSeconds();
  return order ? std::max(order->Mission_Time_Seconds - gone, 0.0) : 0;
}

int64_t MissionQuestInfoSystem::GetTotalResetResourceAmount() {
  return Resets().Left() + ItemInventoryRecordSystem::GetItemAmount(Table().MissionQuestSetting.Reset_Need_Item_Key);
}

std::vector<std::string> MissionQuestInfoSystem::GetPossiblePartners(int slot) {
  const MissionQuestOrderInfo* order = GetMissionQuestOrderInfo(slot);
  if (!order) return {};
  std::vector<std::string> partners =
      PartnerRecordSystem::GetPartnerListByCurrentTierOver(order->Partner_Need_Star_Tier);
  std::erase_if(partners, [](const std::string& partner) {
    return IsAnySlot([&](int slot) { return std::ranges::count(RowOf(slot).PlayPartnerKeyList, partner) > 0; });
  });
  return partners;
}

bool MissionQuestCheckSystem::CanStart(int slot) {
  const MissionQuestOrderInfo* order = Info::GetMissionQuestOrderInfo(slot);
  return order && Info::GetState(slot) == Idle &&
         std::ssize(Info::GetPossiblePartners(slot)) >= order->Partner_Need_Amount;
}

bool MissionQuestCheckSystem::CanResetSlot(int slot) {
  return Info::GetState(slot) == Idle && Info::GetMissionQuestOrderInfo(slot) && Resets().IsReady();
}

bool MissionQuestCheckSystem::IsAnyComplete() {
  return IsAnySlot([](int slot) { return Info::GetState(slot) == Complete; });
}

bool MissionQuestCheckSystem::CanStartAny() {
  return IsAnySlot(&CanStart);
}

bool MissionQuestCheckSystem::HasAnybodyGone() {
  return IsAnySlot([](int slot) { return Info::GetState(slot) > Idle; });
}

void MissionQuestRecordSystem::OnCheckAndFirstDataSetting() {
  for (int slot = 0; slot < Info::GetFullSlotCount(); ++slot) {
    if (slot == static_cast<int>(Rows().size())) Rows().emplace_back();
    MissionQuestPlayRowData& row = RowOf(slot);
    const MissionQuestOrderInfo* order = Info::GetMissionQuestOrderInfo(slot);
    const bool isRight = order && order->Order_Level == PlaceOf(slot).Order_Level;
    if (!isRight) ComeHome(row);
    const bool isOfEarlierDay = Info::GetState(slot) == Idle && row.LastPlayDateInt != 0;
    if (!isRight || isOfEarlierDay) PinUp(slot, false);
  }
}

bool MissionQuestRecordSystem::OnStart(int slot, const std::vector<std::string>& partnerKeys) {
  const MissionQuestOrderInfo* order = Info::GetMissionQuestOrderInfo(slot);
  const std::vector<std::string> possible = Info::GetPossiblePartners(slot);
  const std::set<std::string> different(partnerKeys.begin(), partnerKeys.end());
  const bool areThere = std::ranges::all_of(
      different, [&](const std::string& partner) { return std::ranges::find(possible, partner) != possible.end(); });
  const size_t needed = order ? static_cast<size_t>(order->Partner_Need_Amount) : 0;
  if (!order || Info::GetState(slot) != Idle || !areThere || different.size() != needed) return false;
  MissionQuestPlayRowData& row = RowOf(slot);
  row.LastPlayDateInt = Period::Day.NumberOf();
  row.StartDateTime = GetDataRealTime.ServerDateTime;
  row.PlayPartnerKeyList = partnerKeys;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  ServerEventLogSystem::OnContentMissionQuestPlayLog(slot, partnerKeys);
  return true;
}

bool MissionQuestRecordSystem::OnClaim(int slot) {
  const MissionQuestOrderInfo* order = Info::GetMissionQuestOrderInfo(slot);
  if (!order || Info::GetState(slot) != Complete) return false;
  return ItemTransaction{.Gains = ItemPackSystem::GetItemPackList(order->Mission_Reward_Pack_Key),
                         .Toast = GainToast::Popup,
                         .Change =
                             [slot] {
                               ComeHome(RowOf(slot));
                               if (Info::GetState(slot) != ClearedToday) PinUp(slot, false);
                             },
                         .Log = [slot] { ServerEventLogSystem::OnMissionQuestClaimLog(slot); }}
      .Run();
}

bool MissionQuestRecordSystem::OnReset(int slot) {
  if (!MissionQuestCheckSystem::CanResetSlot(slot)) return false;
  return Resets().Take({.IsDrawn = true, .Change = [slot] { PinUp(slot, true); }});
}

}  // namespace Tovalen

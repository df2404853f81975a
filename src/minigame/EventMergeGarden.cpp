#include "minigame/EventMergeGarden.h"

#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "engine/Random.h"
#include "event/EventSchedule.h"
#include "event/EventSeason.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "minigame/SeasonRow.h"
#include "progress/Claim.h"

namespace Tovalen {
namespace {

using Info = EventMergeGardenInfoSystem;
using Check = EventMergeGardenCheckSystem;

EventMergeGardenPlayData& Data() {
  return GetData::PlayerEventData().MergeGardenPlayData;
}

std::string& BoundKey() {
  return Data().BoundEventKey;
}

std::vector<int>& ClaimedMilestones() {
  return Data().ClaimedMilestoneOrderList;
}

std::vector<ClaimStep> GetMilestones() {
  return ClaimStepsOf(EventSTO::GetInstance().EventMergeGardenMilestoneList, [](const auto& row) {
    return ClaimStep(std::to_string(row.Milestone_Order), Data().TotalHarvestCount, row.Need_Harvest_Count,
                     {row.Reward_Item_Pack_Key});
  });
}

}  // namespace

const EventSeason MergeGardenSeason({.Event = EventEnum::Merge_Garden,
                                     .Key = &BoundKey,
                                     .Record = SeasonRecord::Of(&Data),
                                     .Bonuses = {&MergeGardenMilestones}});

const ClaimTrack MergeGardenMilestones{.GetSteps = &GetMilestones,
                                       .Columns = {{.Marks = ClaimMarks::In(&ClaimedMilestones)}}};

const EventMergeGardenSettingInfo* EventMergeGardenInfoSystem::GetSettingOrNull() {
  return RowOfSeason(EventSTO::GetInstance().EventMergeGardenSettingDic, EventEnum::Merge_Garden);
}

int EventMergeGardenInfoSystem::GetGridSlotCount() {
  const EventMergeGardenSettingInfo* setting = GetSettingOrNull();
  return setting ? setting->Grid_Row_Count * setting->Grid_Col_Count : 0;
}

int EventMergeGardenInfoSystem::GetSlotTier(int index) {
  const std::vector<int>& tiers = Data().GardenSlotTierList;
  return index >= 0 && index < std::ssize(tiers) ? tiers[static_cast<size_t>(index)] : 0;
}

ItemAmounts EventMergeGardenInfoSystem::GetTicket() {
  const EventMergeGardenSettingInfo* setting = GetSettingOrNull();
  return setting ? ItemAmounts(setting->Ticket_Item_Key, 1) : ItemAmounts();
}

bool EventMergeGardenCheckSystem::IsPlayEvent() {
  return Info::GetSettingOrNull() && !EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Merge_Garden).empty();
}

bool EventMergeGardenCheckSystem::CanPlaceSeed() {
  return IsPlayEvent() && ItemInventoryCheckSystem::IsEnoughItem(Info::GetTicket());
}

MergeGardenSowing EventMergeGardenRecordSystem::OnPlaceSeeds(int64_t atMost) {
  const EventMergeGardenSettingInfo* setting = Info::GetSettingOrNull();
  if (!MergeGardenSeason.Bind() || !setting) {
    Alert::FlowNotice::Key("Lang_Default_Alert_Event_End");
    return {};
  }
  const int64_t owned = ItemInventoryRecordSystem::GetItemAmount(setting->Ticket_Item_Key);
  const int64_t seeds = std::clamp<int64_t>(owned, 1, std::min(atMost, AUTO_MERGE_MAX_LOOP));

  MergeGardenSowing result;
  std::vector<int> tiers = Data().GardenSlotTierList;
  const int beds = Info::GetGridSlotCount();
  tiers.resize(std::max(tiers.size(), static_cast<size_t>(beds)));
  for (int64_t seed = 0; seed < seeds; ++seed) {
    result.LastSlot = Random::Shared().Range(0, beds);
    int& tier = tiers[static_cast<size_t>(result.LastSlot)];
    const bool isHarvest = tier >= setting->Tier_Max;
    tier = isHarvest ? 0 : tier + 1;
    result.Harvests += int{isHarvest};
  }
  if (result.Harvests > 0) {
    for (const auto& item : ItemPackSystem::GetItemPackList(setting->Harvest_Reward_Item_Pack_Key)) {
      result.Rewards.Add(item.ItemKey, item.Amount * result.Harvests);
    }
  }
  const auto grow = [&] {
    Data().GardenSlotTierList = tiers;
    Data().TotalHarvestCount = Data().TotalHarvestCount + result.Harvests;
  };
  const ItemTransaction sowing{.Price = {setting->Ticket_Item_Key, seeds},
                               .Gains = result.Rewards,
                               .Toast = GainToast::None,
                               .IsDrawn = true,
                               .Change = grow,
                               .NotEnoughKey = "Lang_Event_Merge_Garden_UI_Alert_No_Ticket"};
  return sowing.Run() ? result : MergeGardenSowing();
}

}  // namespace Tovalen

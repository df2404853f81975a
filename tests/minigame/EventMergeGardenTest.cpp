#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "minigame/EventMergeGarden.h"
#include "minigame/Season.h"
#include "minigame/SeasonRow.h"
#include "progress/Claim.h"

namespace Tovalen {
namespace {

using Check = EventMergeGardenCheckSystem;
using Info = EventMergeGardenInfoSystem;
using Record = EventMergeGardenRecordSystem;

const std::string Seed = "Item_Garden_Seed", Sunflower = "Item_Sunflower";

EventMergeGardenPlayData& Data() {
  return GetData::PlayerEventData().MergeGardenPlayData;
}

int64_t Owned(const std::string& itemKey) {
  return ItemInventoryRecordSystem::GetItemAmount(itemKey);
}

class EventMergeGardenTest : public PlayerFixture {
 protected:
  EventMergeGardenTest() {
    ItemManager::GetInstance().OnInit();
    GoTo(5, 2);
  }
  ~EventMergeGardenTest() override { GetDataRealTime = {}; }
};

TEST_F(EventMergeGardenTest, ASeedMakesWhatGrowsOlderUntilItIsHarvested) {
  ItemInventoryRecordSystem::OnAddItemToInventory(Seed, 4);
  for (const int tier : {0, 1, 2, 3}) {
    Data() = {.BoundEventKey = "Event_Garden_2027_05", .GardenSlotTierList = std::vector(9, tier)};
    const MergeGardenSowing sown = Record::OnPlaceSeeds(1);
    EXPECT_EQ(Info::GetSlotTier(sown.LastSlot), tier == 3 ? 0 : tier + 1);
    EXPECT_EQ(sown.Harvests, int{tier == 3});
    EXPECT_EQ(sown.Rewards.empty(), tier != 3);
  }
  EXPECT_EQ(Owned(Sunflower), 1);
  EXPECT_EQ(Owned(Seed), 0);
  EXPECT_FALSE(Check::CanPlaceSeed());
  EXPECT_EQ(Record::OnPlaceSeeds(1).LastSlot, -1);
}

TEST_F(EventMergeGardenTest, AllSeedsAtOnceAreAThousandAtMostAndNoneIsLost) {
  ItemInventoryRecordSystem::OnAddItemToInventory(Seed, 1500);
  const int ages = EventSTO::GardenAges + 1;
  int sown = 0;
  for (const int left : {500, 0}) {
    sown = 1500 - left;
    EXPECT_GE(Record::OnPlaceSeeds(Record::AUTO_MERGE_MAX_LOOP).LastSlot, 0);
    EXPECT_EQ(Owned(Seed), left);
    int growing = 0;
    for (int i = 0; i < Info::GetGridSlotCount(); ++i) growing += Info::GetSlotTier(i);
    EXPECT_EQ(Data().TotalHarvestCount * ages + growing, sown);
    EXPECT_EQ(Owned(Sunflower), Data().TotalHarvestCount);
  }
}

TEST_F(EventMergeGardenTest, MilestonesPayOnceAndANewSeasonBeginsWithEmptyBeds) {
  ItemInventoryRecordSystem::OnAddItemToInventory(Seed, 2);
  Data() = {.BoundEventKey = "Event_Garden_2027_05", .GardenSlotTierList = {1, 2, 3}, .TotalHarvestCount = 6};
  EXPECT_TRUE(Claim::RunAll(MergeGardenMilestones));
  EXPECT_EQ(Data().ClaimedMilestoneOrderList, (std::vector{1, 2}));
  EXPECT_FALSE(Claim::RunAll(MergeGardenMilestones));
  GoTo(5, 15);
  EXPECT_FALSE(Check::CanPlaceSeed());
  EXPECT_EQ(Record::OnPlaceSeeds(1).LastSlot, -1);
  EXPECT_EQ(Owned(Seed), 2);
  GoTo(8, 1);  // while the game runs
  EXPECT_GE(Record::OnPlaceSeeds(1).LastSlot, 0);
  EXPECT_EQ(Data().TotalHarvestCount, 0);
  EXPECT_TRUE(Data().ClaimedMilestoneOrderList.empty());
  EXPECT_EQ(std::ranges::count(Data().GardenSlotTierList, 0), Info::GetGridSlotCount() - 1);
}

TEST_F(EventMergeGardenTest, ASeasonWithoutARowOfItsOwnTakesTheFirst) {
  const Dic<std::string, int> rows{{"Any", 1}, {"Event_Garden_2027_08", 2}};
  EXPECT_EQ(*RowOfSeason(rows, EventEnum::Merge_Garden), 1);
  GoTo(8, 1);
  EXPECT_EQ(*RowOfSeason(rows, EventEnum::Merge_Garden), 2);
  EXPECT_FALSE(RowOfSeason(Dic<std::string, int>(), EventEnum::Merge_Garden));
}

class EventMergeGardenUITest : public SeasonFixture {
 protected:
  EventMergeGardenUITest() : SeasonFixture("Event_Garden_2027_05", DateTime::Of(2027, 5, 14, 23, 50), Seed) {}
};

TEST_F(EventMergeGardenUITest, ClosedAtAnyMomentTheSeedIsSown) {
  int64_t seeds = 100;
  for (const double moment : {0.0, 0.2, 0.4, 0.7, 2.0}) {
    Data().GardenSlotTierList.assign(9, seeds % 2 == 0 ? 3 : 1);
    TapOn("EventMergeGardenUI/Button_Use_Ticket");
    Run(moment);
    TapOn("EventMergeGardenUI/Button_Close");
    Run(1.2);
    EXPECT_FALSE(IsShown("EventMergeGardenUI") || IsShown("EventInventoryUI"));
    EXPECT_EQ(Owned(Seed), --seeds);
    Open();
    EXPECT_FALSE(IsShown("EventMergeGardenUI/Set_Seed") || IsShown("EventMergeGardenUI/Set_Harvest"));
    for (int i = 0; i < Info::GetGridSlotCount(); ++i) {
      EXPECT_EQ(IsShown("EventMergeGardenUI/Slot_Content_Garden/Bed_" + std::to_string(i + 1) + "/Sunflower"),
                Info::GetSlotTier(i) == 3);
    }
  }
}

}  // namespace
}  // namespace Tovalen

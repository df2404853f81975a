#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "content/Dungeon.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "event/DungeonMilestone.h"
#include "event/EventSchedule.h"
#include "event/ui/EventPage.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;

const std::string Quarry = "Content_Dungeon_Enchant_Stone";

class DungeonMilestoneTest : public GameFixture {
 protected:
  DungeonMilestoneTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 8;
    DungeonRecordSystem::GetDungeonPlayDataOrNew(Quarry).ClearChapterIndex = 1;
    Items::OnAddItemToInventory("Item_Dungeon_Key", 100);
  }

  void GoTo(int month, int day) {
    GetDataRealTime.ServerDateTime = DateTime::Of(2027, month, day, 12);
    Run(1.2);
  }
  static int Runs() { return DungeonMilestoneInfoSystem::GetWeeklyPlayCount(); }
};

TEST_F(DungeonMilestoneTest, SweepsCountWhileTheRoundsLast) {
  GoTo(4, 21);
  EXPECT_TRUE(StageDungeonPlaySystem::OnSweep(Quarry, 5));
  EXPECT_EQ(Runs(), 0);
  EXPECT_EQ(Items::GetItemAmount("Item_Cellar_Cheese"), 0);

  GoTo(4, 30);
  EXPECT_TRUE(StageDungeonPlaySystem::OnSweep(Quarry, 16));
  EXPECT_EQ(Runs(), 16);
  EXPECT_EQ(Items::GetItemAmount("Item_Cellar_Cheese"), 16);
  const int64_t diamonds = Items::GetItemAmount("Item_Diamond");
  EventPage::Of(EventEnum::Dungeon_Milestone)->Page().OnOpenUI();
  EXPECT_EQ(TextAt("EventDungeonMilestoneUI/Set_Dungeon_Play_Count"), "Dungeons cleared: 16");
  EXPECT_TRUE(Claim::RunAll(DungeonMilestones));
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), diamonds + InPack("Pack_Rounds_1"));
  EXPECT_EQ(Items::GetItemAmount("Item_Partner_Feed"), InPack("Pack_Rounds_2", "Item_Partner_Feed"));
  EXPECT_FALSE(Claim::IsPossibleEvenOne(DungeonMilestones));

  GoTo(5, 1);
  EXPECT_FALSE(IsShown("EventDungeonMilestoneUI"));
  GoTo(5, 22);
  EXPECT_FALSE(Claim::IsPossibleEvenOne(DungeonMilestones));  // the last count is of another week
  EXPECT_TRUE(StageDungeonPlaySystem::OnSweep(Quarry, 5));
  EXPECT_EQ(Runs(), 5);
  EXPECT_TRUE(Claim::IsPossible(DungeonMilestones, "1"));
  GoTo(4, 30);  // a clock that was wrong
  EXPECT_EQ(Runs(), 16);
  EXPECT_FALSE(Claim::IsPossibleEvenOne(DungeonMilestones));
}

}  // namespace
}  // namespace Tovalen

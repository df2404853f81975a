#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "content/WorldExploration.h"
#include "content/ui/WorldExplorationUI.h"
#include "data/GetData.h"
#include "data/records/CampaignRecords.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/PartnerRecords.h"
#include "data/records/PlayerData.h"
#include "data/tables/WorldSTO.h"
#include "item/ItemInventory.h"
#include "partner/PartnerFormation.h"
#include "save/ClientLoad.h"
#include "start/NotedDates.h"

namespace Tovalen {
namespace {

using Check = WorldExplorationCheckSystem;
using Record = WorldExplorationRecordSystem;
using Items = ItemInventoryRecordSystem;
using enum WorldExplorationAreaStateEnum;

class WorldExplorationTest : public GameFixture {
 protected:
  WorldExplorationTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 6;  // one party
    Items::OnAddItemToInventory("Item_Partner_Piece_01", 30);
    PartnerFormationRecordSystem::SetPartner("Formation_1", 0, "Item_Partner_01");
  }

  static void Pass(double seconds) {
    GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddSeconds(seconds);
  }
  static std::vector<WorldExplorationAreaInstancePlayData>& Areas() {
    return GetData::WorldExplorationPlayData().Areas;
  }
};

TEST_F(WorldExplorationTest, APartySailsWhileTheGameIsClosedAndBringsItsGoodsOnce) {
  const std::string island = Record::TryExplore("Exploration_Egg");
  ASSERT_FALSE(island.empty());
  EXPECT_EQ(Record::TryExplore("Exploration_Egg"), "");  // one a day
  const std::string other = Record::TryExplore("Exploration_Pet");
  EXPECT_FALSE(Record::TryDispatch(island, "Formation_2"));  // isn't open
  ASSERT_TRUE(Record::TryDispatch(island, "Formation_1"));
  EXPECT_FALSE(Record::TryDispatch(other, "Formation_1"));
  EXPECT_FALSE(Record::TryClaimAndRemove(island));

  PlayerData saved;
  ASSERT_TRUE(FromJson(ToJson(GetData::Player()), saved));
  ClientPlayerDataLoadSystem::OnCheckUpdateData(saved);
  GetData::Player() = saved;
  Pass(86400);
  EXPECT_EQ(Check::GetState(*Check::FindArea(island)), Complete);
  EXPECT_TRUE(Check::IsSomethingToDo());
  const int64_t herbs = Items::GetItemAmount("Item_Herb");
  EXPECT_TRUE(Record::TryClaimAndRemove(island));
  EXPECT_FALSE(Record::TryClaimAndRemove(island));
  EXPECT_EQ(Items::GetItemAmount("Item_Herb") - herbs, 3);
  EXPECT_TRUE(Record::TryDispatch(other, "Formation_1"));
}

TEST_F(WorldExplorationTest, SearchesBeginAnewAndNeverAddUpThenTicketsPayUntilTheSeaIsFull) {
  EXPECT_EQ(Check::GetAvailableExploreCount("Exploration_Gear"), 1);
  Pass(3 * 86400);
  EXPECT_EQ(Check::GetAvailableExploreCount("Exploration_Gear"), 1);
  Items::OnAddItemToInventory("Item_Gear_Search_Ticket", 12);
  EXPECT_EQ(Check::GetAvailableExploreCount("Exploration_Gear"), 13);
  for (int i = 0; i < 10; ++i) EXPECT_NE(Record::TryExplore("Exploration_Gear"), "");
  EXPECT_EQ(Record::TryExplore("Exploration_Gear"), "");
  EXPECT_EQ(Items::GetItemAmount("Item_Gear_Search_Ticket"), 3);  // the first search was free
  std::set<size_t> places;
  for (const auto& area : Areas()) places.insert(WorldExplorationInfoSystem::GetMapPlace(area));
  EXPECT_EQ(places.size(), 10u);
}

TEST_F(WorldExplorationTest, EveryTenthVoyageOfAKindBringsTwiceAsMuch) {
  for (int voyage = 1; voyage <= 11; ++voyage) {
    Pass(86400);
    const std::string island = Record::TryExplore("Exploration_Egg");
    ASSERT_TRUE(Record::TryDispatch(island, "Formation_1"));
    Pass(86400);
    const int64_t herbs = Items::GetItemAmount("Item_Herb");
    EXPECT_TRUE(Record::TryClaimAndRemove(island));
    EXPECT_EQ(Items::GetItemAmount("Item_Herb") - herbs, voyage == 10 ? 6 : 3) << voyage;
  }
  EXPECT_EQ(Check::GetClearCount("Exploration_Egg"), 1);
}

TEST_F(WorldExplorationTest, AStrongPartyIsBackInHalfTheTime) {
  const WorldExplorationAreaInfo& island = *WorldSTO::GetInstance().FindArea("Exploration_Pet", "Creaky_Isle");
  EXPECT_EQ(Check::GetVoyageSeconds(island, "Formation_1"), island.Delay_Seconds);
  ItemInventoryData& partner = GetData::PlayerInventoryData().PartnerInventoryDic["Item_Partner_01"];
  partner.Level = 400;
  partner.TierLevel = 10;
  EXPECT_EQ(Check::GetVoyageSeconds(island, "Formation_1"), island.Delay_Seconds / 2);
}

TEST_F(WorldExplorationTest, WhoSailedToAnIslandThatIsGoneComesHome) {
  const std::string island = Record::TryExplore("Exploration_Pet");
  ASSERT_TRUE(Record::TryDispatch(island, "Formation_1"));
  Areas()[0].AreaRowKey = "Sunken_Isle";
  ClientPlayerDataLoadSystem::OnCheckUpdateData(GetData::Player());
  EXPECT_TRUE(Areas().empty());
  EXPECT_FALSE(PartnerFormationCheckSystem::IsFormationBusy("Formation_1"));
}

TEST_F(WorldExplorationTest, AWrongClockKeepsNobodyAtSea) {
  const DateTime now = GetDataRealTime.ServerDateTime;
  Pass(400 * 86400.0);
  const std::string island = Record::TryExplore("Exploration_Pet");
  ASSERT_TRUE(Record::TryDispatch(island, "Formation_1"));
  GetDataRealTime.ServerDateTime = now;
  NotedDates::OnTimeTold();
  const int seconds = WorldExplorationInfoSystem::GetAreaRow(Areas()[0]).Delay_Seconds;
  EXPECT_LE(Check::GetRemainingDispatchSeconds(Areas()[0]), seconds);
  EXPECT_EQ(Check::GetAvailableExploreCount("Exploration_Pet"), 0);
  Pass(86400);
  EXPECT_EQ(Check::GetAvailableExploreCount("Exploration_Pet"), 1);
}

TEST_F(WorldExplorationTest, ThePlayerSearchesSendsAndClaimsOnTheMap) {
  WorldExplorationUIMgr->OnOpenUI();
  Run(0.5);
  TapOn("WorldExplorationUI/Slot_Content_Search/Button_Spawn");
  Run(1);
  ASSERT_EQ(Areas().size(), 1u);
  TapOn("WorldExplorationUI/Slot_Content_Area/Button_Explore");
  Run(0.5);
  TapOn("WorldExplorationUI/Button_Explore_Start");
  Run(0.5);
  EXPECT_EQ(Check::GetState(Areas()[0]), Dispatching);
  Areas()[0].EndUtc = GetDataRealTime.ServerDateTime;
  Run(1.5);
  TapOn("WorldExplorationUI/Slot_Content_Area/Button_Claim");
  EXPECT_TRUE(Areas().empty());
}

}  // namespace
}  // namespace Tovalen

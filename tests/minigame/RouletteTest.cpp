#include "common/ui/UIManager.h"
#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/EventSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemKinds.h"
#include "item/ItemManager.h"
#include "item/ItemPack.h"
#include "minigame/Roulette.h"
#include "minigame/Season.h"

namespace Tovalen {
namespace {

const std::string Ticket = "Item_Roulette_Ticket";

RoulettePlayData& Data() {
  return GetData::PlayerEventData().RoulettePlayData;
}

const std::vector<RouletteRowData>& Prizes() {
  return EventSTO::GetInstance().RouletteDataList;
}

int64_t Tickets() {
  return ItemInventoryRecordSystem::GetItemAmount(Ticket);
}

class RouletteTest : public PlayerFixture {
 protected:
  RouletteTest() {
    ItemManager::GetInstance().OnInit();
    ItemManager::GetInstance().KindSys.OnAddKind(
        {ItemTypeEnum::WeaponSkin}, CountedItems{.Inventory = &PlayerInventoryData::SkinWeaponInventoryDic});
    GoTo(4, 2);
  }
  ~RouletteTest() override { GetDataRealTime = {}; }
};

TEST_F(RouletteTest, DrawsByWeightAndLeavesOutWhatIsOwned) {
  for (const bool isOwned : {false, true}) {
    std::map<size_t, int> drawn;
    constexpr int draws = 100000;
    for (int i = 0; i < draws; ++i) ++drawn[RoulettePlaySystem::GetRandomSelect().front()];
    double sum = 0;
    for (const RouletteRowData& prize : Prizes()) {
      if (!isOwned || prize.Is_Inventory_Overlap) sum += prize.Select_Rate;
    }
    for (size_t place = 0; place < Prizes().size(); ++place) {
      const RouletteRowData& prize = Prizes()[place];
      const double share = isOwned && !prize.Is_Inventory_Overlap ? 0 : prize.Select_Rate / sum;
      EXPECT_NEAR(drawn[place], draws * share, 5 * std::sqrt(draws * share * (1 - share))) << place;
      if (prize.Is_Inventory_Overlap) continue;
      ItemInventoryRecordSystem::OnAddItemToInventory(ItemPackSystem::GetFirstItemKey(prize.Reward_Item_Pack_Key), 1);
    }
  }
}

TEST_F(RouletteTest, FiftyTurnsAtOnceWinAUniquePrizeOnlyOnce) {
  int won = 0;
  for (int i = 0; i < 500; ++i) {
    const std::vector<size_t> drawn = RoulettePlaySystem::GetRandomSelect(50);
    ASSERT_EQ(drawn.size(), 50u);
    for (size_t place = 0; place < Prizes().size(); ++place) {
      if (Prizes()[place].Is_Inventory_Overlap) continue;
      const auto times = std::ranges::count(drawn, place);
      EXPECT_LE(times, 1);
      won += static_cast<int>(times);
    }
  }
  EXPECT_GT(won, 0);
}

TEST_F(RouletteTest, WhatCannotBePaidOrIsOverChangesNothing) {
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, 49);
  EXPECT_TRUE(RoulettePlaySystem::OnPlay(50).empty());
  EXPECT_EQ(Tickets(), 49);
  EXPECT_EQ(RoulettePlaySystem::OnPlay(10).size(), 10u);
  EXPECT_EQ(Tickets(), 39);
  EXPECT_EQ(Data().BonusPoint, 10);
  GoTo(4, 15);
  EXPECT_TRUE(RoulettePlaySystem::OnPlay().empty());
  EXPECT_FALSE(RouletteCheckSystem::IsPossiblePlay());
  EXPECT_EQ(Tickets(), 39);

  GoTo(7, 1);  // the next season begins while the game runs; the shells are still there
  EXPECT_EQ(RoulettePlaySystem::OnPlay().size(), 1u);
  EXPECT_EQ(Data().BonusPoint, 1);
  EXPECT_EQ(Data().SavedEventKey, "Event_Docks_2027_07");
}

class RouletteUITest : public SeasonFixture {
 protected:
  RouletteUITest() : SeasonFixture("Event_Docks_2027_04", DateTime::Of(2027, 4, 14, 23, 50), Ticket) {}
  // All that can be won, in one number that grows with each prize.
  static int64_t Owned() {
    std::set<std::string> keys;
    for (const RouletteRowData& prize : Prizes()) {
      keys.insert(ItemPackSystem::GetFirstItemKey(prize.Reward_Item_Pack_Key));
    }
    int64_t sum = 0;
    for (const std::string& key : keys) sum += ItemInventoryRecordSystem::GetItemAmount(key);
    return sum;
  }
};

TEST_F(RouletteUITest, ClosedAtAnyMomentThePrizeIsThere) {
  for (const double moment : {0.0, 0.05, 0.4, 0.6, 1.2, 2.1, 4.0}) {
    const int64_t before = Owned(), tickets = Tickets();
    TapOn("RouletteUI/Button_Play");
    Run(moment);
    TapOn("RouletteUI/Button_Close");
    Run(1.2);
    EXPECT_FALSE(IsShown("RouletteUI") || IsShown("EventInventoryUI"));
    EXPECT_GT(Owned(), before) << moment;
    EXPECT_EQ(Tickets(), tickets - 1);
    Open();
    EXPECT_FALSE(IsShown("RouletteUI/Get_Prize"));
  }
}

TEST_F(RouletteUITest, TenTurnsEndInAListOfPrizes) {
  TapOn("RouletteUI/Button_x10");
  Run(0.1);
  TapOn("RouletteUI/Button_x10");  // a double tap
  EXPECT_EQ(Tickets(), 90);
  EXPECT_TRUE(RunUntil([this] { return IsShown("ToastGetItemPopupUI"); }, 2));
}

TEST_F(RouletteUITest, AutomaticPlayEndsWithTheEvent) {
  TapOn("RouletteUI/Button_Auto_Continue");
  TapOn("RouletteUI/Button_Play");
  Run(5);
  EXPECT_LT(Tickets(), 98);
  const int64_t tickets = Tickets();
  TapOn("RouletteUI/Button_x10");  // not now
  EXPECT_GE(Tickets(), tickets - 1);
  GoTo(4, 15, 0);
  Run(1.2);
  EXPECT_FALSE(IsShown("RouletteUI"));
  const int64_t left = Tickets();
  Run(5);
  EXPECT_EQ(Tickets(), left);
}

TEST_F(RouletteUITest, AutomaticPlayEndsBelowWhatThePlayerOpens) {
  TapOn("RouletteUI/Button_Auto_Continue");
  TapOn("RouletteUI/Button_Play");
  Run(2);
  UIManager::GetInstance().Open("EventCalendarUI");
  Run(2);
  const int64_t left = Tickets(), owned = Owned();
  Run(5);
  EXPECT_EQ(std::pair(Tickets(), Owned()), std::pair(left, owned));
}

TEST_F(RouletteUITest, MidnightLeavesTheOpenPageAsItIs) {
  GoTo(4, 12, 23, 59);
  TapOn("RouletteUI/Button_Play");
  GoTo(4, 13, 0);
  Run(4);
  EXPECT_TRUE(IsShown("RouletteUI"));
  EXPECT_EQ(Data().BonusPoint, 1);
  EXPECT_EQ(TextAt("RouletteUI/Set_Need_Item_Amount"), "99/1");
}

}  // namespace
}  // namespace Tovalen

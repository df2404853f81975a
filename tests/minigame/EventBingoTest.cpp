#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "minigame/EventBingo.h"
#include "minigame/Season.h"
#include "progress/Claim.h"

namespace Tovalen {
namespace {

using Check = EventBingoCheckSystem;
using Record = EventBingoRecordSystem;

const std::string Ticket = "Item_Bingo_Ticket";

EventBingoPlayData& Data() {
  return GetData::PlayerEventData().BingoPlayData;
}

int64_t Tickets() {
  return ItemInventoryRecordSystem::GetItemAmount(Ticket);
}

std::vector<int> AllBut(int open) {
  std::vector<int> marked;
  for (int i = 0; i < EventSTO::BingoBlocks; ++i) {
    if (i != open) marked.push_back(i);
  }
  return marked;
}

class EventBingoTest : public PlayerFixture {
 protected:
  EventBingoTest() {
    ItemManager::GetInstance().OnInit();
    GoTo(2, 2);
  }
  ~EventBingoTest() override { GetDataRealTime = {}; }
};

TEST_F(EventBingoTest, RowsAndColumnsAreLines) {
  const std::pair<std::vector<int>, int> cases[] = {
      {{0, 1, 2, 3, 4}, 1}, {{0, 5, 10, 15, 20}, 1}, {{0, 6, 12, 18, 24}, 0}, {{3, 4, 5, 6, 7}, 0},
      {AllBut(7), 8},       {AllBut(-1), 10},        {{0, 1, 2, 3, 3}, 0},    {{0, 1, 2, 3, 4, 4}, 1}};
  for (const auto& [marked, lines] : cases) {
    Data().MarkedNumberList = marked;
    EXPECT_EQ(Check::GetCurrentLineCount(), lines);
  }
}

TEST_F(EventBingoTest, EachSheepIsAsLikelyAndDoublesFeedTheDog) {
  constexpr int draws = 20000, doublesForABone = 5;
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, draws);
  std::vector<int> counted(EventSTO::BingoBlocks);
  int doubles = 0;
  for (int i = 0; i < draws; ++i) {
    Data().MarkedNumberList = AllBut(7);
    const EventBingoDrawResult result = Record::OnTryPlayOnce();
    ++counted.at(static_cast<size_t>(result.DrawSlotIndex));
    doubles += int{result.IsDuplicate};
    ASSERT_EQ(result.IsDuplicate, result.DrawSlotIndex != 7);
    ASSERT_EQ(result.GrantedRewardItemList.empty(), result.IsDuplicate);
    ASSERT_EQ(Data().CurrentDuplicateCount, doubles % doublesForABone);
    ASSERT_EQ(Data().SelectionVoucherCount, doubles / doublesForABone);
  }
  for (const int times : counted) EXPECT_NEAR(times, draws / 25, 140);
  EXPECT_EQ(Tickets(), 0);
}

TEST_F(EventBingoTest, TheDogFetchesOnlyWhoIsAwake) {
  Data().SelectionVoucherCount = 1;
  Record::OnTryUsePitySelect(3);
  Data().SelectionVoucherCount = 1;
  for (const int index : {-1, 3, 25}) EXPECT_FALSE(Record::OnTryUsePitySelect(index)) << index;
  EXPECT_EQ(Data().SelectionVoucherCount, 1);
  EXPECT_TRUE(Check::IsPossibleFetch());
  EXPECT_TRUE(Record::OnTryUsePitySelect(4));
  EXPECT_FALSE(Check::IsPossibleFetch());
  EXPECT_FALSE(Record::OnTryUsePitySelect(5));
  EXPECT_EQ(Data().MarkedNumberList, (std::vector{3, 4}));
}

TEST_F(EventBingoTest, TheNextBoardComesWhateverIsLast) {
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, 1000);
  for (const bool isClaimLast : {true, false}) {
    Data() = {.SavedEventKey = "Event_Sheep_2027_02", .MarkedNumberList = AllBut(7), .SelectionVoucherCount = 2};
    if (!isClaimLast) Data().ClaimedLineMilestoneList = {1, 2, 4, 6, 8, 10};
    EXPECT_TRUE(Record::OnTryUsePitySelect(7));
    if (isClaimLast) {
      EXPECT_EQ(Record::OnTryPlayOnce().DrawSlotIndex, -1);
      EXPECT_FALSE(Check::IsPossiblePlay());
      EXPECT_TRUE(Claim::RunAll(BingoLines));
    }
    EXPECT_EQ(Data().BoardLevel, 1);
    EXPECT_TRUE(Data().MarkedNumberList.empty() && Data().ClaimedLineMilestoneList.empty());
    EXPECT_EQ(Data().SelectionVoucherCount, 1);
    EXPECT_TRUE(Check::IsPossiblePlay());
  }
  // The reward that was still to be claimed is no longer in the table.
  Data() = {.SavedEventKey = "Event_Sheep_2027_02",
            .MarkedNumberList = AllBut(-1),
            .ClaimedLineMilestoneList = {1, 2, 4, 6, 8, 10}};
  EXPECT_GE(Record::OnTryPlayOnce().DrawSlotIndex, 0);
  EXPECT_EQ(Data().BoardLevel, 1);
}

TEST_F(EventBingoTest, TheLastBoardStaysAndCostsNothing) {
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, 3);
  Data() = {.SavedEventKey = "Event_Sheep_2027_02", .MarkedNumberList = AllBut(-1), .BoardLevel = 4};
  EXPECT_TRUE(Claim::RunAll(BingoLines));
  EXPECT_EQ(Record::OnTryPlayOnce().DrawSlotIndex, -1);
  EXPECT_EQ(Tickets(), 3);
  EXPECT_FALSE(Check::IsPossiblePlay() || Claim::IsPossibleEvenOne(BingoLines));
  GoTo(2, 15);
  EXPECT_EQ(Record::OnTryPlayOnce().DrawSlotIndex, -1);
  GoTo(6, 15);  // the next season begins while the game runs; the clovers are still there
  EXPECT_GE(Record::OnTryPlayOnce().DrawSlotIndex, 0);
  EXPECT_EQ(Data().BoardLevel, 0);
  EXPECT_EQ(Data().MarkedNumberList.size(), 1u);
  EXPECT_EQ(Tickets(), 2);
}

class EventBingoUITest : public SeasonFixture {
 protected:
  EventBingoUITest() : SeasonFixture("Event_Sheep_2027_02", DateTime::Of(2027, 2, 14, 23, 50), Ticket) {}
};

TEST_F(EventBingoUITest, ClosedAtAnyMomentTheSheepIsCounted) {
  int64_t tickets = 100;
  for (const double moment : {0.0, 0.4, 1.1, 1.5, 1.9, 2.5, 5.0}) {
    TapOn("EventBingoUI/Button_Play");
    Run(moment);
    TapOn("EventBingoUI/Button_Close");
    Run(1.2);
    EXPECT_FALSE(IsShown("EventBingoUI") || IsShown("EventInventoryUI"));
    EXPECT_EQ(Tickets(), --tickets);
    Open();
    EXPECT_FALSE(IsShown("EventBingoUI/Get_Sheep") || IsShown("EventBingoUI/Get_Lamb"));
    for (int i = 0; i < EventSTO::BingoBlocks; ++i) {
      EXPECT_EQ(IsShown("EventBingoUI/Block_" + std::to_string(i + 1) + "/Asleep"), Check::IsMarkedSlot(i)) << i;
    }
  }
}

TEST_F(EventBingoUITest, TheDogFetchesTheLastSheepAndNightFalls) {
  TapOn("EventBingoUI/Button_Close");
  Data().MarkedNumberList = AllBut(7);
  Data().ClaimedLineMilestoneList = {1, 2, 4, 6, 8, 10};
  Data().SelectionVoucherCount = 1;
  Run(1);
  Open();
  EXPECT_FALSE(IsShown("EventBingoUI/Block_7/Paw"));
  TapOn("EventBingoUI/Block_8/Button_Pity_Select");
  EXPECT_TRUE(IsShown("EventBingoUI/Get_Night"));
  Run(2);
  EXPECT_FALSE(IsShown("EventBingoUI/Get_Night") || IsShown("EventBingoUI/Block_1/Asleep"));
}

TEST_F(EventBingoUITest, AutomaticPlayEndsWithTheEvent) {
  TapOn("EventBingoUI/Button_Auto_Continue");
  TapOn("EventBingoUI/Button_Play");
  Run(20);
  EXPECT_LT(Tickets(), 97);
  GoTo(2, 15, 0);
  Run(1.2);
  EXPECT_FALSE(IsShown("EventBingoUI"));
  const int64_t left = Tickets();
  Run(5);
  EXPECT_EQ(Tickets(), left);
}

}  // namespace
}  // namespace Tovalen

#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "minigame/BoardRoulette.h"
#include "minigame/Season.h"

namespace Tovalen {
namespace {

using Check = BoardRouletteCheckSystem;
using Play = BoardRoulettePlaySystem;

const std::string Ticket = "Item_Board_Roulette_Ticket";

std::vector<std::string>& Won() {
  return GetData::PlayerEventData().BoardRouletteRewardGetList;
}

int64_t Tickets() {
  return ItemInventoryRecordSystem::GetItemAmount(Ticket);
}

std::vector<std::string> AllBut(const std::set<std::string>& open) {
  std::vector<std::string> won;
  for (const auto& [key, window] : EventSTO::GetInstance().BoardRouletteRewardInfoDic) {
    if (!open.contains(key)) won.push_back(key);
  }
  return won;
}

constexpr int Windows = 16;

class BoardRouletteTest : public PlayerFixture {
 protected:
  BoardRouletteTest() {
    ItemManager::GetInstance().OnInit();
    GoTo(1, 16);
  }
  ~BoardRouletteTest() override { GetDataRealTime = {}; }
};

TEST_F(BoardRouletteTest, OpenWindowsAreDrawnByWeight) {
  constexpr int draws = 100000;
  const std::set<std::string> open = {"Roofs_01", "Roofs_11", "Roofs_16"};  // with weights of 10, 2 and 5
  Won() = AllBut(open);
  std::map<std::string, int> drawn;
  for (int i = 0; i < draws; ++i) ++drawn[Play::GetRandomRewardItemInfoKey()];
  EXPECT_EQ(drawn.size(), open.size());
  EXPECT_NEAR(drawn["Roofs_01"], draws * 10 / 17, 800);
  EXPECT_NEAR(drawn["Roofs_11"], draws * 2 / 17, 600);
}

TEST_F(BoardRouletteTest, EachWindowIsWonOnceThenAllAreOpenAgain) {
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, 33);
  for (int board = 0; board < 2; ++board) {
    std::set<std::string> won;
    for (int i = 1; i <= Windows; ++i) {
      const BoardRouletteDrawResult result = Play::OnPlay();
      EXPECT_TRUE(won.insert(result.RewardKey).second);
      EXPECT_FALSE(result.Prize.empty());
      EXPECT_EQ(result.IsBoardCompleted, i == Windows);
    }
    EXPECT_TRUE(Won().empty());
  }
  EXPECT_EQ(Tickets(), 1);
  Won() = AllBut({});  // there were more windows, and all that are left have been won
  EXPECT_NE(Play::OnPlay().RewardKey, "");
  EXPECT_EQ(Won().size(), 1u);
}

TEST_F(BoardRouletteTest, WhatCannotBePlayedCostsNothing) {
  EXPECT_EQ(Play::OnPlay().RewardKey, "");
  EXPECT_TRUE(Won().empty());
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, 2);
  EXPECT_NE(Play::OnPlay().RewardKey, "");
  GoTo(1, 29);
  EXPECT_FALSE(Check::IsPossiblePlay());
  EXPECT_EQ(Play::OnPlay().RewardKey, "");
  EXPECT_EQ(Tickets(), 1);
  Won() = AllBut({"Roofs_01", "Roofs_02"});
  GoTo(5, 15);  // the next season begins while the game runs
  EXPECT_NE(Play::OnPlay().RewardKey, "");
  EXPECT_EQ(Won().size(), 1u);
}

class BoardRouletteUITest : public GameFixture {
 protected:
  BoardRouletteUITest() {
    Start();
    StartPlaying();
    GoTo(1, 28, 23, 50);
    Run(1.2);
    ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, 100);
    Open();
  }
  void Open() {
    if (!IsShown("MenuUI")) TapOn("MainIconUI/Menu_Button/Button_Go");
    Run(0.3);
    TapOn("MenuUI/Event_Board_Roulette/Button_Go");
    Run(0.3);
  }
  int ShutWindows() {
    int count = 0;
    for (int i = 1; i <= Windows; ++i) {
      count += int{IsShown("BoardRouletteUI/Pane_" + std::to_string(i) + "/Shut")};
    }
    return count;
  }
};

TEST_F(BoardRouletteUITest, ClosedAtAnyMomentThePrizeIsWon) {
  int plays = 0;
  for (const double moment : {0.0, 0.5, 1.3, 1.7, 2.05, 4.0}) {
    TapOn("BoardRouletteUI/Button_Play");
    Run(moment);
    TapOn("BoardRouletteUI/Button_Close");
    Run(1.2);
    EXPECT_FALSE(IsShown("BoardRouletteUI"));
    EXPECT_EQ(Tickets(), 100 - ++plays);
    Open();
    EXPECT_EQ(ShutWindows(), plays);
    EXPECT_FALSE(IsShown("BoardRouletteUI/Get_Prize"));
  }
}

TEST_F(BoardRouletteUITest, TheOwlWakesTheHouseAndAutomaticPlayEndsWithTheEvent) {
  TapOn("BoardRouletteUI/Button_Close");
  Won() = AllBut({"Roofs_01"});
  Run(1);
  Open();
  EXPECT_EQ(ShutWindows(), Windows - 1);
  TapOn("BoardRouletteUI/Button_Auto_Continue");
  TapOn("BoardRouletteUI/Button_Play");
  Run(1.7);
  EXPECT_TRUE(IsShown("BoardRouletteUI/Get_Night"));
  Run(1.2);
  EXPECT_FALSE(IsShown("BoardRouletteUI/Get_Night"));
  EXPECT_EQ(ShutWindows(), 0);
  Run(12);
  EXPECT_LT(Tickets(), 97);
  GoTo(1, 29, 0);
  Run(1.2);
  EXPECT_FALSE(IsShown("BoardRouletteUI"));
  const int64_t left = Tickets();
  Run(5);
  EXPECT_EQ(Tickets(), left);
}

}  // namespace
}  // namespace Tovalen

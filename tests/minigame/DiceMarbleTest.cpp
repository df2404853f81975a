#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "minigame/DiceMarble.h"
#include "minigame/Season.h"
#include "progress/Tries.h"

namespace Tovalen {
namespace {

const std::string Ticket = "Item_Dice_Marble_Ticket";

EventData& Data() {
  return GetData::PlayerEventData();
}

class DiceMarbleTest : public PlayerFixture {
 protected:
  DiceMarbleTest() {
    ItemManager::GetInstance().OnInit();
    GoTo(3, 2);
  }
  ~DiceMarbleTest() override { GetDataRealTime = {}; }
};

TEST_F(DiceMarbleTest, MovesAroundTheRing) {
  struct Case {
    int From, Face, To;
    bool IsStartPassed;
  };
  for (const Case& one :
       {Case{18, 2, 20, false}, {18, 3, 1, true}, {18, 5, 3, true}, {0, 1, 2, false}, {25, 1, 1, true}}) {
    const auto move = DiceMarbleCellMoveSystem::GetMove(one.From, one.Face);
    EXPECT_EQ(move.To, one.To) << one.From << " + " << one.Face;
    EXPECT_EQ(move.IsStartPassed, one.IsStartPassed) << one.From << " + " << one.Face;
  }
}

TEST_F(DiceMarbleTest, FreePointsPayBeforeTea) {
  DiceMarbleInfo info = *DiceMarbleInfoSystem::GetCurrentPlayDiceMarbleInfo();
  info.Need_Item_Amount = 5;
  const Tries rolls = DiceMarbleRecordSystem::GetRolls(info);
  rolls.Count();
  Data().DiceMarbleChargePoint = 3;
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, 1);
  EXPECT_FALSE(rolls.Take({}));
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, 9);
  EXPECT_TRUE(rolls.Take({}));
  EXPECT_EQ(rolls.Left(), 0);
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount(Ticket), 8);
}

class DiceMarbleUITest : public SeasonFixture {
 protected:
  DiceMarbleUITest() : SeasonFixture("Event_Oasis_2027_03", DateTime::Of(2027, 3, 14, 23, 50)) {}
};

TEST_F(DiceMarbleUITest, ADayHasTenRollsAndASeasonItsOwnWay) {
  int plays = 0, sum = 0;
  for (; DiceMarblePlaySystem::IsPossiblePlay() && plays < 10; ++plays) {
    const auto roll = DiceMarblePlaySystem::OnPlay();
    sum += roll->Face;
    EXPECT_EQ(roll->RoundReward.empty(), !roll->Move.IsStartPassed);
  }
  const DiceMarblePlayRecordRowData& first = *DiceMarbleRecordSystem::GetPlayData();
  EXPECT_EQ(plays, 10);
  EXPECT_EQ(first.CurrentCellIndex, sum % 20 + 1);
  EXPECT_EQ(first.StartPassCount, sum / 20);
  Data().DiceMarbleChargePoint = 7;  // goes with the day

  GoTo(3, 15);
  EXPECT_FALSE(DiceMarblePlaySystem::IsPossiblePlay());
  EXPECT_FALSE(DiceMarblePlaySystem::OnPlay());
  GoTo(6, 1);  // the next season begins while the game runs
  const auto roll = DiceMarblePlaySystem::OnPlay();
  ASSERT_TRUE(roll);
  EXPECT_EQ(roll->Move.From, 1);
  EXPECT_EQ(DiceMarbleRecordSystem::GetPlayData()->PlayCount, 1);
  EXPECT_EQ(Data().DiceMarbleChargePoint, 9);
}

TEST_F(DiceMarbleUITest, ClosedAtAnyMomentTheHeroStandsWhereHeWent) {
  int plays = 0;
  for (const double moment : {0.0, 0.5, 1.2, 1.7, 3.0, 6.0}) {
    TapOn("DiceMarbleUI/Button_Play");
    Run(moment);
    TapOn("DiceMarbleUI/Button_Close");
    Run(1.2);
    EXPECT_FALSE(IsShown("DiceMarbleUI") || IsShown("EventInventoryUI"));
    EXPECT_EQ(DiceMarbleRecordSystem::GetPlayData()->PlayCount, ++plays) << moment;
    Open();
    const int cell = DiceMarbleRecordSystem::GetPlayData()->CurrentCellIndex;
    EXPECT_TRUE(IsShown("DiceMarbleUI/Cell_" + std::to_string(cell) + "/Lit")) << moment;
  }
}

TEST_F(DiceMarbleUITest, AutomaticPlayEndsWithTheEvent) {
  TapOn("DiceMarbleUI/Button_Auto_Continue");
  TapOn("DiceMarbleUI/Button_Play");
  Run(12);
  const int plays = DiceMarbleRecordSystem::GetPlayData()->PlayCount;
  EXPECT_GT(plays, 1);
  GoTo(3, 15, 0);
  Run(6);
  EXPECT_FALSE(IsShown("DiceMarbleUI"));
  EXPECT_EQ(Data().DiceMarblePlayRecordList.back().PlayCount, plays);
}

}  // namespace
}  // namespace Tovalen

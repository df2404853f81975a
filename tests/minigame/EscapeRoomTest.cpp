#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "minigame/EscapeRoom.h"
#include "minigame/Season.h"
#include "progress/Claim.h"

namespace Tovalen {
namespace {

using Check = EventEscapeRoomCheckSystem;
using Record = EventEscapeRoomRecordSystem;

const std::string Ticket = "Item_Escape_Room_Ticket";

EventEscapeRoomPlayData& Data() {
  return GetData::PlayerEventData().EscapeRoomPlayData;
}

int64_t Tickets() {
  return ItemInventoryRecordSystem::GetItemAmount(Ticket);
}

int64_t Plays() {
  return Check::GetDoors().Left() + Tickets();
}

int DoorWith(EventEscapeRoomEnum what) {
  const auto door = std::ranges::find_if(Data().BoardList,
                                         [what](const auto& row) { return row.EscapeRoomType == what && !row.IsOpen; });
  return static_cast<int>(door - Data().BoardList.begin());
}

class EscapeRoomTest : public PlayerFixture {
 protected:
  EscapeRoomTest() {
    ItemManager::GetInstance().OnInit();
    GoTo(2, 16);
  }
  ~EscapeRoomTest() override { GetDataRealTime = {}; }
};

TEST_F(EscapeRoomTest, FreeDoorsComeFirstAndAgainOnTheNextDay) {
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, 2);
  const auto openAll = [] {
    int opened = 0;
    while (Record::OnOpenDoor(DoorWith(EventEscapeRoomEnum::Exit)).Door >= 0) ++opened;
    return opened;
  };
  EXPECT_GE(Record::OnOpenDoor(0).Door, 0);
  EXPECT_EQ(Tickets(), 2);
  EXPECT_EQ(openAll(), 11);
  EXPECT_FALSE(Check::IsPossiblePlay());
  GoTo(2, 17);
  EXPECT_EQ(Plays(), 10);
  EXPECT_EQ(openAll(), 10);
}

TEST_F(EscapeRoomTest, TheExitBringsItsPrizeAndTheNextLevelAtOnce) {
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, 100);
  Record::OnOpenDoor(0);
  Data().Level = 2;
  while (!Check::IsBoardOpen(DoorWith(EventEscapeRoomEnum::Reward))) {
    ASSERT_FALSE(Record::OnOpenDoor(DoorWith(EventEscapeRoomEnum::Reward)).Won.empty());
  }
  const int64_t plays = Plays();
  EXPECT_EQ(Record::OnOpenDoor(12).Door, -1);
  EXPECT_FALSE(Claim::IsPossibleEvenOne(EscapeRoomLevelRewards));
  const EscapeRoomFind exit = Record::OnOpenDoor(DoorWith(EventEscapeRoomEnum::Exit));
  EXPECT_TRUE(exit.IsExit && !exit.Won.empty());
  EXPECT_EQ(Plays(), plays - 1);
  EXPECT_EQ(Data().Level, 3);
  EXPECT_EQ(Data().BoardList.size(), 12u);
  EXPECT_TRUE(std::ranges::none_of(Data().BoardList, &EventEscapeRoomBoardRowData::IsOpen));
  EXPECT_TRUE(Claim::RunAll(EscapeRoomLevelRewards));
}

TEST_F(EscapeRoomTest, ABoardWithoutAWayOutIsLaidAnew) {
  Record::OnPrepare();
  Data().BoardList.resize(3, {.IsOpen = true});
  for (EventEscapeRoomBoardRowData& row : Data().BoardList) row.IsOpen = true;
  Record::OnPrepare();
  EXPECT_LT(DoorWith(EventEscapeRoomEnum::Exit), 12);
  EXPECT_EQ(Data().Level, 1);
}

TEST_F(EscapeRoomTest, ExitsBeginAnewAfterTen) {
  const std::pair<int, int> cases[] = {{10, 10}, {11, 1}, {20, 10}, {21, 1}};
  for (const auto& [level, index] : cases) EXPECT_EQ(Check::GetExitPackKey(level), Check::GetExitPackKey(index));
  EXPECT_NE(Check::GetExitPackKey(10), Check::GetExitPackKey(1));
}

TEST_F(EscapeRoomTest, TheLastLevelStaysShutUntilTheNextSeason) {
  Record::OnOpenDoor(0);
  Data().Level = EventSTO::GetInstance().EventEscapeRoomSetting.Board_Reset_Max;
  const int64_t plays = Plays();
  EXPECT_EQ(Record::OnOpenDoor(DoorWith(EventEscapeRoomEnum::Reward)).Door, -1);
  EXPECT_EQ(Plays(), plays);
  EXPECT_FALSE(Check::IsPossiblePlay());
  GoTo(7, 15);
  EXPECT_EQ(Record::OnOpenDoor(0).Door, 0);
  EXPECT_LE(Data().Level, 2);
}

class EscapeRoomUITest : public SeasonFixture {
 protected:
  EscapeRoomUITest() : SeasonFixture("Event_Escape_Room_2027_02", DateTime::Of(2027, 2, 20, 12), Ticket) {}
  static std::string DoorName(int door) { return "EscapeRoomUI/Door_" + std::to_string(door + 1); }
};

TEST_F(EscapeRoomUITest, ClosedAtAnyMomentTheDoorsAreAsTheyWereLeft) {
  for (const double moment : {0.0, 0.1, 0.4, 1.0, 2.1, 2.4, 5.0}) {
    for (const EventEscapeRoomEnum what : {EventEscapeRoomEnum::Reward, EventEscapeRoomEnum::Exit}) {
      const int64_t plays = Plays();
      TapOn(DoorName(DoorWith(what)));
      Run(moment);
      TapOn("EscapeRoomUI/Button_Close");
      Run(1.2);
      EXPECT_FALSE(IsShown("EscapeRoomUI") || IsShown("EventInventoryUI"));
      EXPECT_EQ(Plays(), plays - 1);
      Open();
      for (int door = 0; door < EventSTO::EscapeRoomDoors; ++door) {
        EXPECT_EQ(IsShown(DoorName(door) + "/Shut"), !Check::IsBoardOpen(door)) << door;
      }
    }
  }
}

TEST_F(EscapeRoomUITest, NoOtherDoorOpensWhileTheExitIsShown) {
  const int64_t plays = Plays();
  const int exit = DoorWith(EventEscapeRoomEnum::Exit);
  TapOn(DoorName(exit));
  Run(0.5);
  EXPECT_TRUE(IsShown(DoorName(exit) + "/Exit"));
  TapOn(DoorName((exit + 1) % EventSTO::EscapeRoomDoors));
  EXPECT_EQ(Plays(), plays - 1);
  Run(3);
  EXPECT_FALSE(IsShown(DoorName(exit) + "/Exit"));
}

}  // namespace
}  // namespace Tovalen

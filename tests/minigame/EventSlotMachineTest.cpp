#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "minigame/EventSlotMachine.h"
#include "minigame/Season.h"
#include "progress/Claim.h"
#include "start/EventStart.h"

namespace Tovalen {
namespace {

using Record = EventSlotMachineRecordSystem;

const std::string Ticket = "Item_Slot_Machine_Ticket";

EventSlotMachinePlayData& Data() {
  return GetData::PlayerEventData().EventSlotMachinePlayData;
}

void BeginDay(int month, int day) {
  GoTo(month, day);
  EventStartSystem::OnNewDayEvent();
}

class EventSlotMachineTest : public PlayerFixture {
 protected:
  EventSlotMachineTest() {
    ItemManager::GetInstance().OnInit();
    GoTo(1, 2);
  }
  ~EventSlotMachineTest() override { GetDataRealTime = {}; }
};

TEST_F(EventSlotMachineTest, EachDayBringsPointsAsFarAsThereIsRoom) {
  BeginDay(1, 2);
  EXPECT_EQ(Data().ChargePoint, 10);
  BeginDay(1, 2);
  EXPECT_EQ(Data().ChargePoint, 10);
  Data().ChargePoint = 24;
  BeginDay(1, 3);
  EXPECT_EQ(Data().ChargePoint, 30);
  BeginDay(1, 4);
  Data().ChargePoint = 5;  // the day's charge is still open
  BeginDay(1, 4);
  EXPECT_EQ(Data().ChargePoint, 15);

  Data().ChargePoint = 30;
  for (int bakes = 0; bakes < 30; ++bakes) {
    BeginDay(1, 5);  // each time the game starts
    Record::OnPlay();
  }
  EXPECT_EQ(Data().ChargePoint, 10) << "who has saved up gets all of the day's, too";

  Data().ChargePoint = 30;
  GoTo(1, 6);  // which the game notices a moment later
  for (int bakes = 0; bakes < 10; ++bakes) Record::OnPlay();
  BeginDay(1, 6);
  EXPECT_EQ(Data().ChargePoint, 30);
}

TEST_F(EventSlotMachineTest, WhatTwoReelsShowIsWonAsManyTimesAsTheThirdSays) {
  constexpr int bakes = 20000;
  ItemInventoryRecordSystem::OnAddItemToInventory(Ticket, bakes);
  using enum EventSlotMachineSlotEnum;
  const auto first = EventSlotMachineInfoSystem::GetReel(FirstReward);
  const auto second = EventSlotMachineInfoSystem::GetReel(SecondReward);
  const auto times = EventSlotMachineInfoSystem::GetReel(MultiplePer);
  std::vector<int> drawn(times.size());
  for (int i = 0; i < bakes; ++i) {
    const auto bake = Record::OnPlay();
    ASSERT_TRUE(bake);
    const auto at = [&bake](const auto& reel, size_t index) {
      return reel.at(static_cast<size_t>(bake->Places[index]));
    };
    const int64_t multiple = at(times, 2).Reward_Item_Amount;
    ItemAmounts expected(at(first, 0).Reward_Item_Key, at(first, 0).Reward_Item_Amount * multiple);
    expected.Add(at(second, 1).Reward_Item_Key, at(second, 1).Reward_Item_Amount * multiple);
    ASSERT_TRUE(std::ranges::equal(bake->Won, expected, [](const auto& a, const auto& b) {
      return a.ItemKey == b.ItemKey && a.Amount == b.Amount;
    }));
    ++drawn[static_cast<size_t>(bake->Places[2])];
  }
  for (size_t i = 0; i < times.size(); ++i) EXPECT_NEAR(drawn[i], bakes * times[i].Gacha_Rate / 100, 350);
  EXPECT_EQ(Data().TotalSpinCount, bakes);
}

TEST_F(EventSlotMachineTest, WithoutPointsAndButterNothingHappens) {
  BeginDay(1, 2);
  Data().ChargePoint = 0;
  EXPECT_FALSE(EventSlotMachineCheckSystem::IsPossiblePlay());
  EXPECT_FALSE(Record::OnPlay());
  EXPECT_EQ(Data().TotalSpinCount, 0);
}

TEST_F(EventSlotMachineTest, ANewSeasonKeepsPointsAndPassesOnly) {
  BeginDay(1, 2);
  Data().TotalSpinCount = 30;
  Data().BonusPoint = 64;
  Record::OnPassPurchased("Event_Kitchen_2027_01");
  EXPECT_TRUE(Claim::RunAll(SlotMachineMilestones));
  EXPECT_EQ(Data().ClaimedFreeMilestoneOrderList, (std::vector{1, 2}));
  EXPECT_EQ(Data().ClaimedPaidMilestoneOrderList, (std::vector{1, 2}));
  EXPECT_TRUE(Claim::RunAll(SlotMachineBonuses));
  EXPECT_EQ(Data().BonusPoint, 24);
  BeginDay(4, 16);
  EXPECT_EQ(Data().TotalSpinCount, 0);
  EXPECT_EQ(Data().BonusPoint, 0);
  EXPECT_TRUE(Data().ClaimedFreeMilestoneOrderList.empty());
  EXPECT_EQ(Data().ChargePoint, 20);
  EXPECT_FALSE(EventSlotMachineCheckSystem::HasPass());
}

TEST_F(EventSlotMachineTest, APassThatComesTooLateIsForTheNextSeasonToo) {
  GoTo(1, 20);
  Record::OnPassPurchased("Event_Kitchen_2027_01");
  EXPECT_EQ(Data().PassPurchasedEventKeyList,
            (std::vector<std::string>{"Event_Kitchen_2027_01", "Event_Kitchen_2027_04"}));
}

class EventSlotMachineUITest : public GameFixture {};

TEST_F(EventSlotMachineUITest, ATrayIsClaimedByATouchAndThePassOpensOnceItIsPaid) {
  Start();
  StartPlaying();
  BeginDay(1, 2);
  Run(1.2);
  Data().TotalSpinCount = 10;
  TapOn("MainIconUI/Event_Inventory/Button_Go");
  TapOn("EventInventoryUI/Event_Kitchen_2027_01/Tab_Button");
  TapOn("EventSlotMachineUI/Button_Tab_Milestone/Tab_Button");
  Run(0.3);
  TapOn("EventSlotMachineUI/Button_Free_Claim");
  EXPECT_EQ(Data().ClaimedFreeMilestoneOrderList, std::vector{1});
  EXPECT_TRUE(IsShown("EventSlotMachineUI/Get_Claimed_Free_Layer"));
  EXPECT_TRUE(IsShown("EventSlotMachineUI/Get_Lock_Paid_Layer"));
  EXPECT_FALSE(IsShown("EventSlotMachineUI/Button_Paid_Claim"));
  Record::OnPassPurchased("Event_Kitchen_2027_01");  // a payment of earlier comes
  Run(1);
  EXPECT_TRUE(IsShown("EventSlotMachineUI/Button_Paid_Claim"));
}

}  // namespace
}  // namespace Tovalen

#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "minigame/MaturingPot.h"
#include "minigame/Season.h"
#include "post/Postbox.h"
#include "start/EventStart.h"

namespace Tovalen {
namespace {

using Check = EventMaturingPotCheckSystem;
using Start = EventMaturingPotStartSystem;

EventMaturingPotProgressData& Progress() {
  return GetData::PlayerEventData().MaturingPotProgressDic.at("Event_Plant_2027_03");
}

class MaturingPotTest : public PlayerFixture {
 protected:
  MaturingPotTest() {
    ItemManager::GetInstance().OnInit();
    GoTo(3, 1, 23, 59);
    Start::OnStartCheckAndProcess();
  }
  ~MaturingPotTest() override { GetDataRealTime = {}; }
};

TEST_F(MaturingPotTest, AGiftOnEachOfThirtyDaysByTheirDates) {
  for (int day = 1; day <= 31; ++day) {
    GoTo(3, day, day == 1 ? 23 : 0, day == 1 ? 59 : 0);
    EXPECT_EQ(Check::IsDailyRewardFullyClaimable(), day <= 30) << day;
    EXPECT_EQ(Claim::RunAll(MaturingPotGifts), day <= 30) << day;
    EXPECT_FALSE(Check::IsDailyRewardFullyClaimable());
  }
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Partner_Feed"),
            30 * InPack("Pack_Plant_Gift", "Item_Partner_Feed"));
}

TEST_F(MaturingPotTest, FruitsRipenOneByOneAndThePlantGoesWhenAllIsTaken) {
  const auto ripe = [] { return Claim::GetDue(MaturingPotFruits).size(); };
  const std::vector<ClaimStep> fruits = MaturingPotFruits.GetSteps();
  ASSERT_EQ(fruits.size(), 5u);
  EXPECT_FALSE(Claim::Run(MaturingPotFruits, fruits[0].Key));
  GoTo(3, 2, 23, 58);
  EXPECT_EQ(ripe(), 0u);
  GoTo(3, 2, 23, 59);
  EXPECT_EQ(ripe(), 1u);
  GoTo(3, 31);
  EXPECT_EQ(ripe(), 5u);
  for (const ClaimStep& fruit : fruits) {
    EXPECT_TRUE(Check::IsMainIconVisible() && Check::IsMaturingPotReddotVisible());
    EXPECT_TRUE(Claim::Run(MaturingPotFruits, fruit.Key));
    EXPECT_FALSE(Claim::Run(MaturingPotFruits, fruit.Key));
  }
  EXPECT_FALSE(Check::IsMainIconVisible() || Check::IsMaturingPotReddotVisible());
  GoTo(6, 1);
  EXPECT_TRUE(Check::IsMainIconVisible());
}

TEST_F(MaturingPotTest, WhatWasRipeInItsMonthComesByLetterOnce) {
  GoTo(3, 20);
  EXPECT_TRUE(Claim::Run(MaturingPotFruits, MaturingPotFruits.GetSteps().front().Key));
  for (int day = 1; day <= 3; ++day) {
    GoTo(4, day);
    EventStartSystem::OnNewDayEvent();
  }
  const std::vector<PostboxPostRowData> letters = PostInfoSystem::GetPostListByCheckEndDate();
  ASSERT_EQ(letters.size(), 1u);
  EXPECT_EQ(letters[0].Titles, "The patient plant: rewards you left behind");
}

TEST_F(MaturingPotTest, OlderRecordsLearnHowManyGiftsWereTaken) {
  Progress().DailyRewardStartUTCDateTime = {};
  Progress().DailyRewardLastClaimedDateInt = 20270304;
  Start::OnStartCheckAndProcess();
  EXPECT_EQ(Progress().DailyRewardClaimCount, 4);
  EXPECT_EQ(Progress().DailyRewardStartUTCDateTime, Progress().StartMatureUTCDateTime);
}

class MaturingPotUITest : public GameFixture {};

TEST_F(MaturingPotUITest, GrowsFromMidnightOnAndIsPickedOnItsSill) {
  Start();
  StartPlaying();
  GoTo(2, 28, 23, 59);
  Run(1.2);
  TapOn("MainIconUI/Menu_Button/Button_Go");
  Run(0.3);
  EXPECT_FALSE(IsShown("MenuUI/Event_Maturing_Pot"));
  GoTo(3, 1, 0);
  EventStartSystem::OnNewDayEvent();
  GoTo(3, 5);
  Run(1.2);
  TapOn("MenuUI/Event_Maturing_Pot/Button_Go");
  Run(0.3);
  ASSERT_TRUE(IsShown("MaturingPotSectionUI"));
  EXPECT_EQ(TextAt("MaturingPotSectionUI/Set_Selected_Pod_Status"), "Ripe!");
  TapOn("MaturingPotSectionUI/Button_Claim");
  Run(1.2);
  EXPECT_EQ(TextAt("MaturingPotSectionUI/Set_Selected_Pod_Status"), "Picked");
  EXPECT_EQ(Progress().ClaimedMilestoneKeys, std::vector<std::string>{"Plant_2027_03_1"});
  GoTo(4, 1, 0);
  Run(1.2);
  EXPECT_FALSE(IsShown("MaturingPotSectionUI") || IsShown("MenuUI/Event_Maturing_Pot"));
}

}  // namespace
}  // namespace Tovalen

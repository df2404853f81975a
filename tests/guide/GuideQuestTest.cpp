#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/QuestRecords.h"
#include "data/records/StageRecords.h"
#include "guide/GuidePointer.h"
#include "guide/GuideQuest.h"
#include "item/InPack.h"
#include "item/ItemManager.h"
#include "progress/QuestTracker.h"

namespace Tovalen {
namespace {

using Check = GuideQuestCheckSystem;
using Clear = GuideQuestClearSystem;
using enum QuestConditionTargetEnum;

class GuideQuestTest : public PlayerFixture {
 protected:
  GuideQuestTest() {
    tables.Write("GuideQuestSTO.json", R"({
      "GuideQuestInfoDic": {
        "Steps": {"Index_No": 3, "Condition_Target_Type": "Touch", "Command_Keys": ["First", "Second"]},
        "Kills": {"Index_No": 1, "Condition_Time_Type": "From_Now_On", "Condition_Target_Type": "Enemy_Kill_Count",
                  "Conditon_Count": 5, "Reward_Item_Pack_Key": "Pack_Honor_Common"},
        "Stage": {"Index_No": 2, "Condition_Time_Type": "All", "Condition_Target_Type": "Stage_Clear_Index_No",
                  "Conditon_Count": 10},
        "GQ_Tower_5": {"Index_No": 4, "Condition_Target_Type": "Touch", "Conditon_Count": 5, "Command_Keys": ["First"]}},
      "GuideTouchDic": {"First": {"Button": "None/First"}, "Second": {"Button": "None/Second"}}})");
    ItemManager::GetInstance().OnInit();
    GetData::PlayerMainStageData().StageLevel = 1000;
    QuestTracker::Set(Enemy_Kill_Count, 100, QeustAddType::Add);
    GuideQuestManager::GetInstance().OnInit();
    GuideQuestStartSystem::OnStartGuideQuest();
  }

  static std::string Played() { return GuideQuestManager::GetInstance().Play.QuestKey; }
  static bool ClearAndGoOn() { return Clear::OnClearAndReward() && GuideQuestStartSystem::OnStartGuideQuest(); }
  // The next start of the game.
  static void Restart() {
    GuideQuestManager::GetInstance().Play = {};
    GuideQuestStartSystem::OnStartGuideQuest();
  }
};

TEST_F(GuideQuestTest, EachQuestFollowsTheLastOnceItsRewardWasTaken) {
  EXPECT_EQ(Played(), "Kills");
  EXPECT_FALSE(ClearAndGoOn());
  QuestTracker::Set(Enemy_Kill_Count, 3, QeustAddType::Add);
  Restart();
  EXPECT_EQ(Played(), "Kills");
  QuestTracker::Set(Enemy_Kill_Count, 4, QeustAddType::Add);
  EXPECT_TRUE(ClearAndGoOn());
  EXPECT_EQ(GetData::PlayerInventoryData().ItemInventoryDic["Item_Diamond"].Amount, InPack("Pack_Honor_Common"));
  EXPECT_TRUE(Check::IsGuideQuestClearAndClaimed("Kills"));

  EXPECT_EQ(Played(), "Stage");
  QuestTracker::Set(Stage_Clear_Index_No, 10, QeustAddType::Current);
  EXPECT_TRUE(ClearAndGoOn());
  EXPECT_EQ(Played(), "Steps");
  GuidePointerSystem::OnStepDone(0);
  EXPECT_FALSE(Check::IsGuideQuestGoal());
  GuidePointerSystem::OnStepDone(1);
  EXPECT_TRUE(ClearAndGoOn());
  EXPECT_EQ(Played(), "GQ_Tower_5");
  GetData::PlayerContentData().InfiniteTowerLastClearFloor = 5;
  EXPECT_FALSE(ClearAndGoOn());  // there is none after it
  EXPECT_EQ(Played(), "");
}

TEST_F(GuideQuestTest, WhoWasFasterThanHisQuestsTakesAllRewardsAtOnce) {
  QuestTracker::Set(Enemy_Kill_Count, 5, QeustAddType::Add);
  QuestTracker::Set(Stage_Clear_Index_No, 10, QeustAddType::Current);
  EXPECT_TRUE(Clear::OnClearAndReward());
  EXPECT_EQ(GetData::PlayerQuestData().GuideQuestClearList, (std::vector<std::string>{"Kills", "Stage"}));
  EXPECT_EQ(Played(), "Steps");
}

TEST_F(GuideQuestTest, AQuestWhoseRewardCantBeGivenStays) {
  ItemManager::GetInstance().KindSys.OnAddKind({ItemTypeEnum::Inventory}, {});
  QuestTracker::Set(Enemy_Kill_Count, 5, QeustAddType::Add);
  EXPECT_FALSE(Clear::OnClearAndReward());
  EXPECT_EQ(Played(), "Kills");
}

TEST_F(GuideQuestTest, AQuestThatTheTableLostIsReplaced) {
  GetData::PlayerQuestData().GuideQuestPlayKey = "Gone";
  GetData::PlayerQuestData().GuideQuestClearList = {"Gone_Too", "Kills"};
  Restart();
  EXPECT_EQ(Played(), "Stage");
}

TEST_F(GuideQuestTest, WhatCantBeWonYetComesLater) {
  GetData::PlayerMainStageData().StageLevel = 150;
  GetData::PlayerQuestData().GuideQuestPlayKey = "GQ_Tower_5";
  Restart();
  EXPECT_EQ(Played(), "Kills");
  GetData::PlayerQuestData().GuideQuestClearList = {"Kills", "Stage", "Steps"};
  GetData::PlayerMainStageData().StageLevel = 250;
  Restart();
  EXPECT_EQ(Played(), "Kills");  // one that has begun goes on
  GetData::PlayerQuestData().GuideQuestPlayKey.clear();
  Restart();
  EXPECT_EQ(Played(), "GQ_Tower_5");
}

TEST_F(GuideQuestTest, HowFarThePlayerGotInAPlaceCountsFromTheFirstDay) {
  GetData::PlayerContentData().InfiniteTowerLastClearFloor = 4;
  GetData::PlayerQuestData().GuideQuestPlayKey = "GQ_Tower_5";
  Restart();
  GuidePointerSystem::OnStepDone(0);  // who only went there isn't done
  EXPECT_FALSE(Check::IsGuideQuestGoal());
  GetData::PlayerContentData().InfiniteTowerLastClearFloor = 5;
  EXPECT_TRUE(Check::IsGuideQuestGoal());

  GetData::PlayerMainStageData().StageLevel = 150;  // the tower calls for more, but he was there
  Restart();
  EXPECT_EQ(Played(), "GQ_Tower_5");
  EXPECT_TRUE(Clear::OnClearAndReward());
}

}  // namespace
}  // namespace Tovalen

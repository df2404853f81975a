#include "common/GetDataRealTime.h"
#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/enums/QuestEnums.h"
#include "data/records/InventoryRecords.h"
#include "data/records/QuestRecords.h"
#include "item/InPack.h"
#include "item/ItemManager.h"
#include "progress/QuestTracker.h"
#include "quest/SevenDayQuest.h"

namespace Tovalen {
namespace {

using Check = QuestSevenDayCheckSystem;
using Claims = QuestSevenDayClaims;
using enum QuestConditionTargetEnum;

class SevenDayQuestTest : public PlayerFixture {
 protected:
  SevenDayQuestTest() {
    tables.Write("SevenDayQuestSTO.json", R"({
      "InfoDic": {
        "Kill_1": {"Day": 1, "Condition_Time_Type": "From_Now_On", "Condition_Target_Type": "Enemy_Kill_Count",
                   "Conditon_Count": 3, "Reward_Item_Pack_Key": "Pack_Honor_Common"},
        "Stage_1": {"Day": 1, "Condition_Time_Type": "All", "Condition_Target_Type": "Stage_Clear_Index_No",
                    "Conditon_Count": 10, "Reward_Item_Pack_Key": "Pack_Honor_Common"},
        "Stage_3": {"Day": 3, "Condition_Time_Type": "All", "Condition_Target_Type": "Stage_Clear_Index_No",
                    "Conditon_Count": 10, "Reward_Item_Pack_Key": "Pack_Honor_Common"},
        "Kill_3": {"Day": 3, "Condition_Time_Type": "From_Now_On", "Condition_Target_Type": "Enemy_Kill_Count",
                   "Conditon_Count": 3, "Reward_Item_Pack_Key": "Pack_Honor_Common"}},
      "BonusDic": {"Bonus_2": {"Clear_Point": 2, "Reward_Item_Pack_Key": "Pack_Honor_Common"},
                   "Bonus_3": {"Clear_Point": 3, "Reward_Item_Pack_Key": "Pack_Honor_Common"}},
      "SevenDayQuestSettingInfoData": {"Total_Day": 7, "Play_Day": 7, "Bonus_Point_Max": 3}})");
    ItemManager::GetInstance().OnInit();
    QuestSevenDayStartSystem::OnInit();
    GoTo(1, 10);
    QuestSevenDayStartSystem::OnFirstCheckSevenDayQuestPlaying();
  }

  static void GoTo(int day, int hour, int minute = 0) {
    GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, day, hour, minute);
    QuestSevenDayStartSystem::OnCheckSetDay();
  }
  static void Kill(int count) {
    for (int i = 0; i < count; ++i) QuestTracker::Set(Enemy_Kill_Count, 1, QeustAddType::Add);
  }
  static int64_t Diamonds() { return GetData::PlayerInventoryData().ItemInventoryDic["Item_Diamond"].Amount; }
};

TEST_F(SevenDayQuestTest, DaysBeginAtMidnightAndOneIsLeftAfterTheCountdown) {
  const std::tuple<int, int, int, int, bool> expected[] = {
      {1, 23, 59, 1, true}, {2, 0, 0, 2, true}, {8, 10, 0, 7, true}, {9, 9, 59, 7, true}, {9, 10, 0, 7, false}};
  for (const auto& [day, hour, minute, playDay, isPlay] : expected) {
    GoTo(day, hour, minute);
    EXPECT_EQ(Check::GetCurrentPlayDay(), playDay) << day;
    EXPECT_EQ(Check::IsPlay(), isPlay) << day;
  }
}

TEST_F(SevenDayQuestTest, CountsFromTheDayOnAndPaysEachQuestOnce) {
  Kill(3);
  EXPECT_TRUE(Check::IsHavePossibleClaim());
  EXPECT_TRUE(Claim::Run(Claims::OfDay(1), "Kill_1"));
  EXPECT_FALSE(Claim::Run(Claims::OfDay(1), "Kill_1"));
  EXPECT_FALSE(Claim::RunAll(Claims::OfDay(1)));
  EXPECT_FALSE(Claim::RunAll(Claims::Bonuses));
  EXPECT_EQ(Diamonds(), 1 * InPack("Pack_Honor_Common"));

  GoTo(3, 0);
  EXPECT_EQ(Claim::StepOf(Claims::OfDay(3), "Kill_3").Count, 0);
  QuestTracker::Set(Stage_Clear_Index_No, 12, QeustAddType::Current);
  Kill(3);
  EXPECT_TRUE(Claim::RunAll(Claims::OfDay(1)));
  EXPECT_FALSE(Check::IsAllClear());
  EXPECT_TRUE(Claim::RunAll(Claims::OfDay(3)));  // and both bonuses
  EXPECT_EQ(Diamonds(), 6 * InPack("Pack_Honor_Common"));
  EXPECT_TRUE(Check::IsAllClear());
  EXPECT_FALSE(Check::IsHavePossibleClaim());
}

// Nothing has to be claimed for the last day before it has come.
TEST_F(SevenDayQuestTest, QuestsThatAreStillToComeKeepItGoing) {
  Kill(3);
  QuestTracker::Set(Stage_Clear_Index_No, 12, QeustAddType::Current);
  Claim::RunAll(Claims::OfDay(1));
  Claim::RunAll(Claims::Bonuses);
  QuestSevenDayStartSystem::OnFirstCheckSevenDayQuestPlaying();
  EXPECT_TRUE(Check::IsShown());
  EXPECT_FALSE(Claim::RunAll(Claims::OfDay(3)));
  GoTo(3, 0);
  Kill(3);
  EXPECT_TRUE(Claim::IsPossible(Claims::OfDay(3), "Kill_3"));
}

TEST_F(SevenDayQuestTest, PaysNothingOnceItIsOver) {
  Kill(3);
  GoTo(9, 10);
  EXPECT_FALSE(Claim::Run(Claims::OfDay(1), "Kill_1"));
  EXPECT_FALSE(Claim::RunAll(Claims::Bonuses));
  EXPECT_EQ(Diamonds(), 0);
}

}  // namespace
}  // namespace Tovalen

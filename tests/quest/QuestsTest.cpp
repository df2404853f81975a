#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/ui/AlarmManager.h"
#include "data/PlayerFixture.h"
#include "data/enums/QuestEnums.h"
#include "data/records/QuestRecords.h"
#include "engine/ui/ScreenScript.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "quest/DailyBonus.h"
#include "quest/Quests.h"
#include "quest/SevenDayQuest.h"

namespace Tovalen {
namespace {

using enum QuestConditionTargetEnum;

class QuestsTest : public PlayerFixture {
 protected:
  QuestsTest() {
    tables.Write("QuestDailySTO.json", R"({
      "InfoDic": {
        "Kill": {"Reward_Item_Pack_Key": "Pack_Quest_Daily", "Condition_Target_Type": "Enemy_Kill_Count", "Conditon_Count": 3},
        "Merge": {"Reward_Item_Pack_Key": "Pack_Quest_Daily", "Condition_Target_Type": "Merge_Equip_Count", "Conditon_Count": 1},
        "Clear": {"Condition_Target_Type": "Clear_Quest_Count", "Conditon_Count": 2}},
      "WeeklyInfoDic": {
        "Week": {"Reward_Item_Pack_Key": "Pack_Quest_Daily", "Condition_Target_Type": "Enemy_Kill_Count", "Conditon_Count": 5}},
      "BonusDic": {
        "Low": {"Clear_Point": 10, "Reward_Item_Pack_Key": "Pack_Quest_Daily"},
        "Middle": {"Clear_Point": 20, "Reward_Item_Pack_Key": "Pack_Quest_Daily"},
        "High": {"Clear_Point": 30, "Reward_Item_Pack_Key": "Pack_Quest_Daily"}},
      "SettingInfo": {"Daily_Ad_Limit": 2, "Reward_Item_Pack_Key_1": "Pack_Quest_Daily",
                      "Reward_Item_Pack_Key_2": "Pack_Quest_Daily", "Reward_Item_Pack_Key_3": "Pack_Quest_Daily"}})");
    tables.Write("QuestAchieveSTO.json", R"({"InfoDic": {
        "Kills": {"Reward_Item_Pack_Key": "Pack_Quest_Daily", "Condition_Target_Type": "Enemy_Kill_Count", "Quest_Section": 100, "Quest_Max": 3}}})");
    ItemManager::GetInstance().OnInit();
    QuestSystem::OnInit();
    QuestSevenDayStartSystem::OnInit();
  }

  static void Do(QuestConditionTargetEnum target, double amount) {
    QuestTracker::Set(target, amount, QeustAddType::Add);
  }
  static bool IsClaimed(const QuestKind& kind, std::string_view key) {
    return Claim::StateOf(kind.Claims, Claim::StepOf(kind.Claims, key)) == ClaimState::Claimed;
  }
  static int64_t Diamonds() { return ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"); }
};

TEST_F(QuestsTest, OneClaimPaysAllThatIsReachedByIt) {
  Do(Enemy_Kill_Count, 4);
  Do(Merge_Equip_Count, 1);
  EXPECT_FALSE(Claim::IsPossible(DailyQuests.Claims, "Clear"));
  // The two that are done make the third, which only gives points; with these all bonuses are reached.
  EXPECT_TRUE(Claim::RunAll(DailyQuests.Claims));
  EXPECT_EQ(Diamonds(), 5 * InPack("Pack_Quest_Daily"));
  EXPECT_FALSE(Claim::RunAll(DailyQuests.Claims));
  EXPECT_EQ(Diamonds(), 5 * InPack("Pack_Quest_Daily"));
  EXPECT_TRUE(QuestDailyAdSystem::IsOffered());
  GetData::PlayerQuestData().DailyAdRewardClaimedIndexList = {2, 0};
  EXPECT_FALSE(QuestDailyAdSystem::IsOffered());  // the third is there for another day
  GetData::PlayerQuestData().DailyAdRewardClaimedIndexList.clear();
  GetDataRealTime.IsAdPass = true;
  QuestDailyAdSystem::OnDailyAdRewardClaim();
  EXPECT_EQ(GetData::PlayerQuestData().DailyAdRewardClaimedIndexList.size(), 2);  // without films both at once
  EXPECT_FALSE(Claim::IsPossible(WeeklyQuests.Claims, "Week"));
}

TEST_F(QuestsTest, AchievementsGoOnFromGoalToGoal) {
  Do(Enemy_Kill_Count, 150);
  EXPECT_TRUE(Claim::Run(Achievements.Claims, "Kills"));
  EXPECT_FALSE(Claim::Run(Achievements.Claims, "Kills"));
  EXPECT_EQ(Claim::StepOf(Achievements.Claims, "Kills").Goal, 200);
  Do(Enemy_Kill_Count, 500);
  EXPECT_TRUE(Claim::RunAll(Achievements.Claims));
  EXPECT_TRUE(IsClaimed(Achievements, "Kills"));  // at its highest level, which pays nothing
  EXPECT_EQ(Diamonds(), 2 * InPack("Pack_Quest_Daily"));
}

TEST_F(QuestsTest, ADayAndAWeekBeginAnew) {
  GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 4);  // a Wednesday
  QuestSystem::OnCheckNewWeek();
  EXPECT_EQ(GetData::PlayerQuestData().WeeklyQuestNextResetDate, 20260309);
  Do(Enemy_Kill_Count, 5);
  Claim::RunAll(DailyQuests.Claims);
  QuestSystem::OnNewDay();
  QuestSystem::OnCheckNewWeek();
  EXPECT_EQ(Claim::StepOf(DailyQuests.Claims, "Kill").Count, 0);
  EXPECT_FALSE(IsClaimed(DailyQuests, "Kill"));
  EXPECT_EQ(Claim::StateOf(DailyBonuses, Claim::StepOf(DailyBonuses, "Low")), ClaimState::Coming);
  EXPECT_TRUE(Claim::IsPossible(WeeklyQuests.Claims, "Week"));
  GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 11);  // the player was away on Monday
  QuestSystem::OnCheckNewWeek();
  EXPECT_EQ(Claim::StepOf(WeeklyQuests.Claims, "Week").Count, 0);
  EXPECT_EQ(GetData::PlayerQuestData().WeeklyQuestNextResetDate, 20260316);
}

TEST_F(QuestsTest, DotsTellOfEachQuestThatIsDone) {
  using enum NewIconObjectEnum;
  Do(Enemy_Kill_Count, 2);
  EXPECT_FALSE(AlarmManager::IsOn(QuestButton));
  Do(Enemy_Kill_Count, 1);
  EXPECT_TRUE(AlarmManager::IsOn(QuestButton));
  AlarmManager::OnTouch(QuestButton);  // the reward still waits
  Do(Merge_Equip_Count, 1);
  EXPECT_TRUE(AlarmManager::IsOn(QuestButton) && AlarmManager::IsOn(Quest_Daily_Tab));
  for (const char* quest : {"Kill", "Merge", "Clear"}) Claim::Run(DailyQuests.Claims, quest);
  AlarmManager::OnCheck(QuestButton);
  EXPECT_TRUE(AlarmManager::IsOn(QuestButton));  // the points that they gave pay, too
  Claim::RunAll(DailyQuests.Claims);
  AlarmManager::OnCheck(QuestButton);
  EXPECT_FALSE(AlarmManager::IsOn(QuestButton));
}

class QuestListTest : public GameFixture {};

TEST_F(QuestListTest, EveryQuestHasItsWordsAndPays) {
  Start();
  StartPlaying();
  for (const QuestKind* kind : {&DailyQuests, &WeeklyQuests, &Achievements}) {
    for (const ClaimStep& quest : kind->Claims.GetSteps()) {
      EXPECT_FALSE(QuestSystem::GetName(*kind, quest.Key).empty())
          << quest.Key << ": texts.tsv has no Lang_Quest_Default_Name_ for what it counts";
    }
  }
  RunUntil([] { return AlarmManager::IsOn(NewIconObjectEnum::QuestButton); });  // the player came by
  GetData::PlayerQuestData().DailyBonusPoint = 20;  // from an earlier visit: it waits as soon as the list is shown
  TapOn("MainIconUI/Button_Quest/Button_Go");
  const int64_t before = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
  TapOn("QuestListUI/QuestRow[0]/Claim_Button");
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), before + InPack("Pack_Quest_Daily"));
  const std::string last = std::to_string(DailyQuests.Claims.GetSteps().size() - 1);
  EXPECT_TRUE(IsShown("QuestListUI/QuestRow[" + last + "]/Slot_Reward/Get_Done"));  // it went to the end
}

TEST_F(QuestListTest, AnAchievementToClaimIsInSight) {
  Start();
  StartPlaying();
  const std::string last = std::to_string(Achievements.Claims.GetSteps().size() - 1);
  QuestTracker::Set(Content_Wanted_Count, 10, QeustAddType::Add);
  TapOn("MainIconUI/Button_Quest/Button_Go");
  TapOn("QuestListUI/Tab_Achieve");
  EXPECT_EQ(WhyNotPressable(*FindOnScreen("QuestListUI/QuestRow[" + last + "]/Claim_Button")), "");
}

}  // namespace
}  // namespace Tovalen

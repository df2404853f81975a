#include "GameFixture.h"
#include "common/ui/AlarmManager.h"
#include "data/GetData.h"
#include "data/records/QuestRecords.h"
#include "data/records/StageRecords.h"
#include "data/records/TitleRecords.h"
#include "engine/loop/DeviceClock.h"
#include "engine/scene/Scenes.h"
#include "item/ItemInventory.h"
#include "stage/StageManager.h"
#include "stage/StageStart.h"

namespace Tovalen {
namespace {

TEST_F(GameFixture, ThePlayerIsPaidForTheTimeAway) {
  Start();
  StartPlaying();
  Run(5);

  // Gold that a return after so many hours brings; the field pays some while the game starts.
  const auto comeBackAfter = [this](double hours) {
    const int64_t before = ItemInventoryRecordSystem::GetItemAmount("Item_Gold");
    Restart();
    DeviceClock::Get().Shift(TimeSpan::FromHours(hours));
    StartPlaying();
    return ItemInventoryRecordSystem::GetItemAmount("Item_Gold") - before;
  };
  const int64_t ofAnHour = comeBackAfter(1);
  EXPECT_GT(ofAnHour, 10'000);
  EXPECT_GT(ItemInventoryRecordSystem::GetItemAmount("Item_Stage_Collection_Easy"), 300);
  EXPECT_GT(GetData::PlayerMainStageData().MonsterHunterTotalKillPoint, 300);
  EXPECT_TRUE(RunUntil([this] { return IsShown("IdleRewardUI"); }, 5));
  EXPECT_EQ(TextAt("IdleRewardUI/Set_Time"), "1 h / 12 h");
  TapOn("IdleRewardUI/Button_Close");
  Run(1);
  EXPECT_FALSE(IsShown("IdleRewardUI"));

  TapOn("GlobalMenuUI/AbilityUI_Button/Button_Go");
  TapOn("AbilityInventoryUI/Button_Close");
  Run(1);
  EXPECT_FALSE(AlarmManager::IsOn(NewIconObjectEnum::GlobalMenu_Ability));  // the player has seen it
  const auto restFor = [this](double hours) {
    Scenes::Get().TellPause(true);
    DeviceClock::Get().Shift(TimeSpan::FromHours(hours));
    Scenes::Get().TellPause(false);
    Run(0.5);
  };
  const int64_t before = ItemInventoryRecordSystem::GetItemAmount("Item_Gold");
  restFor(1);
  EXPECT_NEAR(static_cast<double>(ItemInventoryRecordSystem::GetItemAmount("Item_Gold") - before), ofAnHour, 1000);

  EXPECT_TRUE(AlarmManager::IsOn(NewIconObjectEnum::GlobalMenu_Ability));  // there is more to spend now

  EXPECT_TRUE(RunUntil([this] { return IsShown("IdleRewardUI"); }, 2));
  TapOn("IdleRewardUI/Button_Close");
  Run(1);
  for (const StageEnum fight : {StageEnum::GeneralBoss, StageEnum::MainBoss}) {
    StageManager::GetInstance().StageStartSys->OnStart(fight);
    Run(5);
    TapOn("GlobalMenuUI/AbilityUI_Button/Button_Go");
    Run(1);
    restFor(1);
    EXPECT_TRUE(RunUntil([this] { return IsShown("IdleRewardUI"); }, 2)) << "whatever was left open";
    TapOn("IdleRewardUI/Button_Close");
    Run(1);
    TapOn("AbilityInventoryUI/Button_Close");
    Run(1);
  }

  EXPECT_LT(comeBackAfter(0.05), 1000);  // also when no minute was played in between
  GetData::PlayerQuestData().GuideQuestClearList.emplace_back("GQ_Attendance");  // the calendar opens by itself, too
  const int64_t ofADay = comeBackAfter(24);
  EXPECT_NEAR(static_cast<double>(ofADay) / static_cast<double>(ofAnHour), 12, 1);
  EXPECT_TRUE(RunUntil([this] { return IsShown("IdleRewardUI"); }, 5)) << "first of all";
}

}  // namespace
}  // namespace Tovalen

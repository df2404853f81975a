#include "common/hub/UpdateManager.h"
#include "data/PlayerFixture.h"
#include "data/enums/QuestEnums.h"
#include "engine/loop/FrameTime.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "progress/QuestTracker.h"
#include "progress/Upgrade.h"

namespace Tovalen {
namespace {

using enum QuestConditionTargetEnum;

int level;
int64_t firstPrice;

// A step costs as much more as the level is high.
const UpgradeTrack Track{
    .IsOpen = [](std::string_view key) { return key != "Locked"; },
    .ReadLevel = [](std::string_view) { return level; },
    .GetMaxLevel = [](std::string_view) { return 12; },
    .GetPrice = [](std::string_view, int from) { return ItemAmounts("Item_Gold", firstPrice + from); },
    .SetLevel = [](std::string_view, int higher) { level = higher; },
    .GetTryQuest = [](std::string_view) { return Artifact_Up_Count; },
    .GetLevelQuest = [](std::string_view) { return Gold_Up_Atk_Count; },
};

class UpgradeTest : public PlayerFixture {
 protected:
  UpgradeTest() {
    ItemManager::GetInstance().OnInit();
    level = 0;
    firstPrice = 10;
  }

  static int64_t Gold() { return ItemInventoryRecordSystem::GetItemAmount("Item_Gold"); }
};

TEST_F(UpgradeTest, TakesTheExactPriceOrNothing) {
  struct Case {
    std::string_view Key;
    int64_t Gold, FirstPrice;
    int From, Levels;
    UpgradeState State;
    int Reached;
  };
  using enum UpgradeState;
  UpdateBattleDataUpdateSystem& strength = UpdateManager::GetInstance().BattleDataUpdateSys;
  for (const Case& one : {Case{"Sword", 10, 10, 0, 1, Possible, 1},
                          {"Sword", 9, 10, 0, 1, TooPoor, 0},
                          {"Sword", 33, 10, 0, 3, Possible, 3},  // 10, 11, 12
                          {"Sword", 32, 10, 0, 3, TooPoor, 0},
                          {"Sword", 43, 10, 10, 99, Possible, 12},  // two are left
                          {"Sword", 99, 10, 12, 1, AtMaximum, 12},
                          {"Sword", 99, 0, 0, 1, NotForSale, 0},
                          {"Sword", 99, -2, 1, 5, NotForSale, 1},
                          {"Sword", 99, INT64_MAX - 5, 0, 2, NotForSale, 0},
                          {"Locked", 99, 10, 0, 1, Locked, 0},
                          {"", 99, 10, 0, 1, Locked, 0}}) {
    ItemUseInventorySystem::OnAllUseItemFromInventory("Item_Gold");
    ItemInventoryRecordSystem::OnAddItemToInventory("Item_Gold", one.Gold);
    level = one.From;
    firstPrice = one.FirstPrice;
    strength.TakeRequest();
    const std::string what = std::string(one.Key) + " " + std::to_string(one.Gold) + " x" + std::to_string(one.Levels);
    EXPECT_EQ(Upgrade::Check(Track, one.Key, one.Levels), one.State) << what;
    EXPECT_EQ(Upgrade::Run(Track, one.Key, one.Levels), one.State == Possible) << what;
    EXPECT_EQ(level, one.Reached) << what;
    EXPECT_EQ(Gold() < one.Gold, one.State == Possible) << what;
    EXPECT_EQ(strength.TakeRequest(), one.State == Possible) << what;
  }
}

TEST_F(UpgradeTest, AFailedStepIsPaidForAndCounted) {
  UpgradeTrack unlucky = Track;
  unlucky.GetChance = [](std::string_view, int) { return 0.0; };
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Gold", 10);
  EXPECT_TRUE(Upgrade::Run(unlucky, "Sword"));
  EXPECT_EQ(level, 0);
  EXPECT_EQ(Gold(), 0);
  EXPECT_EQ(QuestAccumulateRecordSystem::GetAccumulateData(Artifact_Up_Count), 1);
}

TEST_F(UpgradeTest, QuestsHearOfTheLastLevelOnly) {
  std::vector<double> reports;
  QuestTrackerSystem::GetInstance().OnAddFollower(Gold_Up_Atk_Count,
                                                  [&](double amount, QeustAddType) { reports.push_back(amount); });
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Gold", 1000);
  for (int i = 0; i < 10; ++i) Upgrade::Run(Track, "Sword");
  for (int i = 0; i < 35; ++i) FrameLoop::Get().RunFrame(FrameTime::FrameSeconds);
  EXPECT_EQ(reports, std::vector<double>{10});

  Upgrade::Run(Track, "Sword");
  Upgrade::TellLevelsNow();  // the player leaves
  for (int i = 0; i < 35; ++i) FrameLoop::Get().RunFrame(FrameTime::FrameSeconds);
  EXPECT_EQ(reports, (std::vector<double>{10, 11}));
}

}  // namespace
}  // namespace Tovalen

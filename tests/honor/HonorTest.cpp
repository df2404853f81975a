#include "GameFixture.h"
#include "common/hub/UpdateManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/GrowthRecords.h"
#include "data/tables/EditTable.h"
#include "honor/Honor.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "progress/QuestTracker.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {
namespace {

class HonorTest : public GameFixture {
 protected:
  HonorTest() {
    Start();
    StartPlaying();
  }
};

TEST_F(HonorTest, AReachedGoalIsClaimedOnceAndMakesStronger) {
  const double powerBefore = StatBattlePowerSystem::GetNormalBattlePower();
  const int64_t diamonds = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
  const auto goal = static_cast<double>(HonorInfoSystem::GetHonorInfo("Honor_Kill_1").Target_Goal_Count);
  QuestTracker::Set(QuestConditionTargetEnum::Enemy_Kill_Count, goal - 0.5, QeustAddType::Current);
  EXPECT_FALSE(HonorClaimSystem::OnClaim("Honor_Kill_1"));
  EXPECT_FALSE(HonorCheckSystem::HasAvailableHonor());

  QuestTracker::Set(QuestConditionTargetEnum::Enemy_Kill_Count, goal, QeustAddType::Current);
  EXPECT_TRUE(HonorCheckSystem::HasAvailableHonor());
  UpdateBattleDataUpdateSystem& strength = UpdateManager::GetInstance().BattleDataUpdateSys;
  strength.TakeRequest();
  EXPECT_TRUE(HonorClaimSystem::OnClaim("Honor_Kill_1"));
  EXPECT_TRUE(strength.TakeRequest());
  EXPECT_FALSE(HonorClaimSystem::OnClaim("Honor_Kill_1"));
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), diamonds + InPack("Pack_Honor_Common"));
  EXPECT_GT(StatBattlePowerSystem::GetNormalBattlePower(), powerBefore);
}

TEST_F(HonorTest, BattlePowerCountsInZeros) {
  const HonorProgress progress = HonorCheckSystem::GetProgress("Honor_Power_1");
  EXPECT_EQ(progress.Now, StatBattlePowerSystem::GetNormalBattlePower());
  EXPECT_EQ(progress.Goal, 1e15);
}

TEST_F(HonorTest, OneIsWornAtMostAndUnknownOnesWait) {
  Dic<std::string, HonorOwnedData>& owned = GetData::HonorPlayData().OwnedHonorMap;
  owned = {{"Honor_Gone", {.IsEquipped = true}},
           {"Honor_Kill_2", {.IsEquipped = true}},
           {"Honor_Kill_1", {.IsEquipped = true}}};
  HonorRecordSystem::OnStartNormalizeOwnedData();
  EXPECT_EQ(owned.Keys(), (std::vector<std::string>{"Honor_Kill_2", "Honor_Kill_1"}));
  EXPECT_EQ(HonorRecordSystem::GetEquippedHonorKey(), "Honor_Kill_2");
  EXPECT_FALSE(owned.at("Honor_Kill_1").IsEquipped);

  EXPECT_FALSE(HonorRecordSystem::EquipHonor("Honor_Stage_1"));  // not owned
  EXPECT_TRUE(HonorRecordSystem::EquipHonor("Honor_Kill_1"));
  EXPECT_EQ(HonorRecordSystem::GetEquippedHonorKey(), "Honor_Kill_1");
  EXPECT_TRUE(HonorRecordSystem::UnequipHonor());
  EXPECT_FALSE(HonorRecordSystem::UnequipHonor());

  EditTable<HonorSTO> table;
  table->HonorInfoDic["Honor_Gone"];
  HonorRecordSystem::OnStartNormalizeOwnedData();
  EXPECT_TRUE(HonorCheckSystem::IsOwned("Honor_Gone"));
}

}  // namespace
}  // namespace Tovalen

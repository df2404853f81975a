#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "content/InfiniteTower.h"
#include "content/Wanted.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/StageEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "services/local/LocalServices.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

class TowerAndWantedTest : public GameFixture {
 protected:
  TowerAndWantedTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 8;
  }

  // Until the fighting has begun there; then the hero strikes this hard.
  bool Fight(StageEnum stage, double damage) {
    const bool isFighting =
        RunUntil([stage] { return GetDataRealTime.IsBattleStart && GetDataRealTime.PlayStageType == stage; });
    WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse.NormalDamage = damage;
    return isFighting;
  }
  bool ComesHome() {
    return RunUntil([] { return GetDataRealTime.PlayStageType == StageEnum::MainWorld; }, 120);
  }
  static int Floor() { return InfiniteTowerDataInfoSystem::GetLastClearFloor(); }
  static bool IsClimbing() { return DataManager::GetInstance().stageContainer->IsAutoPlay; }
};

TEST_F(TowerAndWantedTest, TheTowerIsClimbedUntilAFloorIsLost) {
  GetData::PlayerContentData().InfiniteTowerLastClearFloor = 9;
  StageInfiniteTowerPlaySystem::OnEnter(true);
  ASSERT_TRUE(Fight(StageEnum::InfiniteTower, 1e12));
  ASSERT_TRUE(RunUntil([] { return Floor() == 10; }, 90));
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), InPack("Pack_Tower_10"));
  ASSERT_TRUE(RunUntil([] { return !GetDataRealTime.IsBattleStart; }));
  ASSERT_TRUE(Fight(StageEnum::InfiniteTower, 0));
  ASSERT_TRUE(ComesHome());
  EXPECT_EQ(Floor(), 10);
  EXPECT_FALSE(IsClimbing());
  EXPECT_TRUE(RunUntil([&] { return IsShown("ContentTowerUI"); }));  // after half a minute of advice

  GetData::PlayerContentData().InfiniteTowerLastClearFloor = InfiniteTowerDataInfoSystem::GetMaxFloor();
  StageInfiniteTowerPlaySystem::OnEnter(true);
  EXPECT_EQ(GetDataRealTime.PlayStageType, StageEnum::MainWorld);
}

TEST_F(TowerAndWantedTest, WhoIsWantedIsCaughtOnce) {
  const std::string rooster = "Wanted_01_01";
  StageWantedPlaySystem::OnEnter("Wanted_03_01");  // its area opens later
  EXPECT_EQ(GetDataRealTime.PlayStageType, StageEnum::MainWorld);
  StageWantedPlaySystem::OnEnter(rooster);
  ASSERT_TRUE(Fight(StageEnum::Wanted, 1e12));
  StageWantedPlaySystem::OnEnter("Wanted_01_02");  // pays for who is fought, not for who is chosen meanwhile
  ASSERT_TRUE(ComesHome());
  EXPECT_TRUE(WantedCheckSystem::IsMissionClear(rooster));
  EXPECT_EQ(Online().Data.Text("SELECT parameters FROM analytics WHERE name = 'content_clear'", {}),
            R"({"content_type":"wanted","content_level":"101","time_spent":"0"})");
  EXPECT_FALSE(WantedCheckSystem::IsMissionClear("Wanted_01_02"));
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Herb"), 3);
  EXPECT_TRUE(IsShown("ContentWantedUI/Window_Area"));
  StageWantedPlaySystem::OnEnter(rooster);
  EXPECT_EQ(GetDataRealTime.PlayStageType, StageEnum::MainWorld);
}

}  // namespace
}  // namespace Tovalen

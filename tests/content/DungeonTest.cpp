#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "content/Dungeon.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/StageEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/ServerRecords.h"
#include "data/tables/DungeonSTO.h"
#include "data/tables/EditTable.h"
#include "data/tables/ItemSTO.h"
#include "engine/ui/scenes/SceneFile.h"
#include "item/ItemInventory.h"
#include "start/NewDay.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;

const std::string Quarry = "Content_Dungeon_Enchant_Stone";

class DungeonTest : public GameFixture {
 protected:
  DungeonTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 8;
  }

  static bool IsHome() { return GetDataRealTime.PlayStageType == StageEnum::MainWorld; }
  static BattleData& Hero() { return WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse; }
  static DungeonPlayData& Record() { return DungeonRecordSystem::GetDungeonPlayDataOrNew(Quarry); }
};

TEST_F(DungeonTest, AVisitIsPaidWhenItIsWon) {
  StageDungeonPlaySystem::OnEnter(Quarry, false);
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart && !IsHome(); }));
  Hero().NormalDamage = 0;
  ASSERT_TRUE(RunUntil(&IsHome, 90));  // time runs out
  EXPECT_EQ(Record().DailyChargePoint, 3);
  EXPECT_EQ(Record().ClearChapterIndex, 0);

  StageDungeonPlaySystem::OnEnter(Quarry, false);
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart && !IsHome(); }));
  Hero().NormalDamage = 1e12;
  ASSERT_TRUE(RunUntil(&IsHome, 90));
  EXPECT_EQ(Record().DailyChargePoint, 2);
  EXPECT_EQ(Record().ClearChapterIndex, 1);
  EXPECT_EQ(Items::GetItemAmount("Item_Enchant_Stone"), 100);
  EXPECT_TRUE(IsShown("ContentDungeonUI/Window_Dungeon"));
}

TEST_F(DungeonTest, ItsCrowdComesCloseTogether) {
  StageDungeonPlaySystem::OnEnter(Quarry, false);
  std::vector<const ObjectEntity*> crowd;
  ASSERT_TRUE(RunUntil([&] {
    crowd.clear();
    std::ranges::copy_if(WorldManager::GetInstance().ObjectEntList, std::back_inserter(crowd),
                         [](const ObjectEntity* fighter) { return !IsHome() && fighter->TeamNumber == 2; });
    return !crowd.empty();
  }));
  for (const ObjectEntity* monster : crowd) {
    EXPECT_LE(std::abs(monster->Position().X), 3.1F);
    EXPECT_LE(std::abs(monster->Position().Y), 3.1F);
  }
}

TEST_F(DungeonTest, AVisitThatCantBePaidAnyMoreWinsNothing) {
  Record().ClearChapterIndex = 1;
  Record().DailyChargePoint = 1;
  StageDungeonPlaySystem::OnEnter(Quarry, false);
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart && !IsHome(); }));
  EXPECT_TRUE(StageDungeonPlaySystem::OnSweep(Quarry, 1));
  Hero().NormalDamage = 1e12;
  ASSERT_TRUE(RunUntil(&IsHome, 90));
  EXPECT_EQ(Record().ClearChapterIndex, 1);
  EXPECT_EQ(Items::GetItemAmount("Item_Enchant_Stone"), 100);
}

TEST_F(DungeonTest, SweepsTakeFreeVisitsBeforeKeys) {
  EXPECT_FALSE(StageDungeonPlaySystem::OnSweep(Quarry, 1));  // nothing was won yet
  Record().ClearChapterIndex = 2;
  EXPECT_FALSE(StageDungeonPlaySystem::OnSweep(Quarry, 10));
  Items::OnAddItemToInventory("Item_Dungeon_Key", 8);
  bool& isAllowed = DataManager::GetInstance().FeatureGateContainer->FeatureGateDic["DungeonQuickPlay"];
  isAllowed = false;  // by the operators
  EXPECT_FALSE(StageDungeonPlaySystem::OnSweep(Quarry, 10));
  isAllowed = true;
  EXPECT_TRUE(StageDungeonPlaySystem::OnSweep(Quarry, 10));
  EXPECT_EQ(Record().DailyChargePoint, 0);
  EXPECT_EQ(Items::GetItemAmount("Item_Dungeon_Key"), 1);
  EXPECT_EQ(Items::GetItemAmount("Item_Enchant_Stone"), 10 * (100 + 200));
  TimerNewDayStartSystem::OnReSet();
  EXPECT_EQ(Record().DailyChargePoint, 3);
}

TEST_F(DungeonTest, AnEventThatBringsWhatTheDungeonIsVisitedForDoublesIt) {
  EditTable<DungeonSTO> dungeons;
  EditTable<ItemSTO> items;
  const DateTime now = GetDataRealTime.ServerDateTime;
  items->ItemPackDic["Pack_Feast"] = {{.Item_Key = "Item_Enchant_Stone", .Item_Amount = 1},
                                      {.Item_Key = "Item_Diamond", .Item_Amount = 5}};
  dungeons->DungeonEventRewardInfoDic = {};
  dungeons->DungeonEventRewardInfoDic["Feast"] = {"Pack_Feast", now.AddDays(-1), now.AddDays(1)};
  Record().ClearChapterIndex = 1;
  EXPECT_TRUE(StageDungeonPlaySystem::OnSweep(Quarry, 1));
  EXPECT_EQ(Items::GetItemAmount("Item_Enchant_Stone"), 2 * 100);
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), 5);
}

TEST(DungeonScenes, EachDungeonHasAWallOfItsOwn) {
  for (const char* scene : {"vault", "vault_entry"}) {
    for (const std::string& key : DungeonSTO::GetInstance().DungeonInfoDic.Keys()) {
      EXPECT_EQ(std::ranges::count(FindScene(scene)->Parts, key, &ScenePart::Name), 1)
          << "assets/scenes/" << scene << ".txt has no line name=" << key;
    }
  }
}

}  // namespace
}  // namespace Tovalen

#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "content/ClassChallenge.h"
#include "content/Dungeon.h"
#include "content/GeneralBoss.h"
#include "content/InfiniteTower.h"
#include "content/MonsterHunt.h"
#include "content/Story.h"
#include "content/Wanted.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "engine/ui/ScreenInput.h"
#include "item/ItemInventory.h"
#include "partner/Partner.h"
#include "stage/BattleSteps.h"
#include "stage/Fights.h"
#include "stage/StageManager.h"
#include "stage/StageMode.h"
#include "stage/StageStart.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/partner/PartnerEntity.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

class FightsTest : public GameFixture {
 protected:
  FightsTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 8;
  }

  static StageEnum Played() { return GetDataRealTime.PlayStageType; }
  static void SetDamage(double damage) {
    WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse.NormalDamage = damage;
  }
};

TEST_F(FightsTest, EachPlaceIsLeftForTheScreenThatLedThere) {
  struct Place {
    StageEnum Stage;
    void (*Enter)();
    std::string_view Screen;
  };
  const std::vector<Place> places{
      {StageEnum::Dungeon, [] { StageDungeonPlaySystem::OnEnter("Content_Dungeon_Gold", false); },
       "ContentDungeonUI/Window_Dungeon"},
      {StageEnum::InfiniteTower, [] { StageInfiniteTowerPlaySystem::OnEnter(false); }, "ContentTowerUI"},
      {StageEnum::Wanted, [] { StageWantedPlaySystem::OnEnter("Wanted_01_01"); }, "ContentWantedUI/Window_Area"},
      {StageEnum::Story, [] { StageStoryPlaySystem::OnStartStory("Story_01"); }, "ContentStoryUI"},
      {StageEnum::GeneralBoss, &StageGeneralBossPlaySystem::OnEnter, "GeneralBossUI"},
      {StageEnum::MonsterHuntBoss, &StageMonsterHuntBossPlaySystem::OnEnter, "MonsterHuntUI"},
      {StageEnum::ClassChallenge, [] { StageClassChallengePlaySystem::OnStart("Class_01"); }, "StageInfoUI"}};
  for (const Place& place : places) {
    place.Enter();
    for (const Place& other : places) other.Enter();  // one at a time
    ASSERT_EQ(Played(), place.Stage) << place.Screen;
    ASSERT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; })) << place.Screen;
    SetDamage(0);
    TapOn(IsShown("BattleBarUI") ? "BattleBarUI/Button_Exit" : "GiantBossBattleBarUI/Button_Exit");
    ASSERT_TRUE(RunUntil([] { return Played() == StageEnum::MainWorld; })) << place.Screen;
    Run(0.5);
    if (IsShown("PlayerDieUI")) {  // its advice is read first
      ScreenInput::Get().PointerDown({540, 700});
      ScreenInput::Get().PointerUp({540, 700});
      Run(1);
    }
    EXPECT_TRUE(IsShown(place.Screen)) << place.Screen;
  }
}

TEST_F(FightsTest, ACrowdComesInWavesItsLeaderLastAndAMistakeInItsRewardKeepsNobodyThere) {
  std::string won;
  const Fight fight{.Key = "Foxes",
                    .SpawnKey = "Spawn_Whisper_Wood_Animal",
                    .LaterSpawnKeys = {"Spawn_Whisper_Wood_Plant", "Spawn_Whisper_Wood_Guard"},
                    .Win = [&](const std::string& key) -> Action {
                      won = key;
                      throw std::runtime_error("no reward");
                    },
                    .Back = [&](const std::string& key) { won += " " + key; }};
  StageClearSystem::OnCurrentStageClear();
  StageManager::GetInstance().StageStartSys->OnStartStageSceneChange([&] { return FightCrowd(fight); }, false);
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; }));
  const StageContainer& run = *DataManager::GetInstance().stageContainer;
  const int all = run.KillCountGaol;
  SetDamage(1e12);
  ASSERT_TRUE(RunUntil([&] { return IsShown("BattleBarUI/Window_HP"); }));
  ASSERT_TRUE(RunUntil([&] { return !won.empty(); }));
  EXPECT_EQ(run.KillCountCurrent, all);
  EXPECT_TRUE(RunUntil([&] { return won == "Foxes Foxes"; }));
}

TEST_F(FightsTest, WhoLeavesACrowdIsntFollowedByItsLaterWaves) {
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::AdventureDungeon, "Adventure_Slot_01");
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; }));
  SetDamage(0);
  TapOn("BattleBarUI/Button_Exit");
  ASSERT_TRUE(RunUntil([] { return Played() == StageEnum::MainWorld; }));
  Run(2);
  StageDungeonPlaySystem::OnEnter("Content_Dungeon_Gold", false);
  ASSERT_TRUE(RunUntil([] { return Played() == StageEnum::Dungeon && GetDataRealTime.IsBattleStart; }));
  SetDamage(1e12);
  const StageContainer& run = *DataManager::GetInstance().stageContainer;
  ASSERT_TRUE(RunUntil([&] { return run.KillCountCurrent >= 10; }));
  EXPECT_EQ(run.StageRound, 1);
}

TEST_F(FightsTest, SomeFightsAreForTheHeroAlone) {
  const std::string partner = "Item_Partner_01";
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Partner_Piece_01", 30);
  PartnerPlaceSystem::OnPlace(partner);
  for (const auto& [stage, isThere] : {std::pair{StageEnum::MainWorld, true}, {StageEnum::CampaignBoss, false}}) {
    StageTypeSystem::OnSet(stage);
    BattleSteps::PlaceFighters();
    BattleSteps::OpenBattleBar();
    Run(0.6);
    EXPECT_EQ(PartnerSpawnSystem::GetPartnerEntityByPartnerEntList(partner) != nullptr, isThere);
    EXPECT_EQ(IsShown("PlayerBattleUI/PlayerBattleSlotUI"), isThere);
  }
}

TEST(StageModes, AllButAnEmptyFieldHaveTheirRow) {
  for (const EnumNames::Row& stage : NamesOf<StageEnum>()) {
    const bool isEmpty = stage.Name == "None" || stage.Name == "HomeTown";
    EXPECT_TRUE(isEmpty || ModeOf(static_cast<StageEnum>(stage.Value)).Start)
        << "start/StageModes.cpp has no row for " << stage.Name;
  }
}

}  // namespace
}  // namespace Tovalen

#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "content/ClassChallenge.h"
#include "content/Dungeon.h"
#include "content/GeneralBoss.h"
#include "content/InfiniteTower.h"
#include "content/MonsterHunt.h"
#include "content/Story.h"
#include "content/Wanted.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "item/ItemInventory.h"
#include "services/local/LocalServices.h"
#include "stage/StageManager.h"
#include "stage/StageStart.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

// Nothing can be written to the servers' data, by whatever service: each battle is won and paid all the same.
TEST_F(GameFixture, EveryBattleEndsWhileTheServersCantWrite) {
  struct Mode {
    StageEnum Stage;
    void (*Enter)();
    std::string Prize;  // an item
  };
  const Mode modes[] = {
      {StageEnum::MainBoss, [] { StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainBoss); }, ""},
      {StageEnum::ClassChallenge, [] { StageClassChallengePlaySystem::OnStart("Class_01"); }, "Item_Diamond"},
      {StageEnum::GeneralBoss, &StageGeneralBossPlaySystem::OnEnter, ""},
      {StageEnum::InfiniteTower, [] { StageInfiniteTowerPlaySystem::OnEnter(false); }, "Item_Diamond"},
      {StageEnum::Dungeon, [] { StageDungeonPlaySystem::OnEnter("Content_Dungeon_Enchant_Stone", false); },
       "Item_Enchant_Stone"},
      {StageEnum::Wanted, [] { StageWantedPlaySystem::OnEnter("Wanted_01_01"); }, "Item_Herb"},
      {StageEnum::Story, [] { StageStoryPlaySystem::OnStartStory("Story_01"); }, "Item_Diamond"},
      {StageEnum::MonsterHuntBoss, &StageMonsterHuntBossPlaySystem::OnEnter, "Item_Monster_Hunt_Tech_Core"},
  };
  const auto isHome = [] { return GetDataRealTime.PlayStageType == StageEnum::MainWorld; };
  const auto progress = [](const Mode& mode) -> double {
    if (mode.Stage == StageEnum::MainBoss) return GetData::PlayerMainStageData().StageLevel;
    if (mode.Stage == StageEnum::GeneralBoss) {
      return GetData::PlayerContentData().GeneralBossRecordUseData.MyBestRecord;
    }
    return static_cast<double>(ItemInventoryRecordSystem::GetItemAmount(mode.Prize));
  };

  Start();
  StartPlaying();
  GetData::PlayerContentData().ClassChallengeLevel = 8;
  for (const Mode& mode : modes) {
    SCOPED_TRACE(NameOf(mode.Stage));
    Run(1);
    const double before = progress(mode);
    double after = 0;
    {
      Database other((Folder / "services.db").string(), "");
      other.Run("BEGIN IMMEDIATE");
      mode.Enter();
      ASSERT_TRUE(
          RunUntil([&] { return GetDataRealTime.PlayStageType == mode.Stage && GetDataRealTime.IsBattleStart; }));
      const auto strike = [](double damage) {
        BattleData& hero = WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse;
        hero.NormalDamage = damage;
        if (damage > 0) hero.SetFullHp(1e12);
      };
      strike(1e12);
      if (mode.Stage == StageEnum::MainBoss) {  // the next one comes by itself, and stays
        ASSERT_TRUE(RunUntil([&] { return progress(mode) > before; }));
        strike(0);
      }
      const auto isWonOrLost = [&] {
        if (mode.Stage != StageEnum::MainBoss) strike(1e12);  // stats are reckoned anew during a battle
        return isHome();
      };
      ASSERT_TRUE(RunUntil(isWonOrLost, 150));
      after = progress(mode);
      EXPECT_GT(after, before);
      Run(2);
      other.Run("COMMIT");
    }
    Kill();
    StartPlaying();
    EXPECT_GE(progress(mode), after);
  }
}

TEST_F(GameFixture, AStartThatTheServersCantServeSaysSo) {
  Start();
  StartPlaying();
  {
    Database other((Folder / "services.db").string(), "");
    other.Run("BEGIN IMMEDIATE");
    Kill();
    EXPECT_TRUE(RunUntil([this] { return IsShown("ChoicePopupUI"); }));
    other.Run("COMMIT");
  }
  TapOn("ChoicePopupUI/Accept_Button");
  StartPlaying();
}

}  // namespace
}  // namespace Tovalen

#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ShopRecords.h"
#include "data/records/SkillRecords.h"
#include "data/records/StageRecords.h"
#include "data/records/TitleRecords.h"
#include "data/records/TreasureBoxRecords.h"
#include "data/tables/EditTable.h"
#include "data/tables/StageSTO.h"
#include "engine/loop/Routine.h"
#include "item/ItemInventory.h"
#include "monster/MonsterDie.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterInfo.h"
#include "monster/MonsterSpawn.h"
#include "save/DeviceCache.h"
#include "save/SaveLoadManager.h"
#include "services/local/LocalServices.h"
#include "skill/SkillActionEvents.h"
#include "skill/SkillManager.h"
#include "skill/SkillSlots.h"
#include "stage/BattleSteps.h"
#include "stage/StageManager.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"
#include "stage/ui/BattleBarUI.h"
#include "treasure/TreasureBox.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/WorldObjectDamage.h"
#include "world/map/StageMapEntity.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

class StageTest : public GameFixture {
 protected:
  StageTest() {
    Start();
    StartPlaying();
  }

  static void Play(StageEnum stage) { StageManager::GetInstance().StageStartSys->OnStart(stage); }
  static StageEnum Played() { return GetDataRealTime.PlayStageType; }
  static MainStagePlayData& Progress() { return GetData::PlayerMainStageData(); }
  static std::pair<int, int> Levels() { return {Progress().StageLevel, Progress().PlayStageLevel}; }

  static std::vector<MonsterEntity*> Monsters() {
    std::vector<MonsterEntity*> monsters;
    for (const ObjectEntity* entity : WorldManager::GetInstance().ObjectEntList) {
      if (entity->MonsterEnt) monsters.push_back(entity->MonsterEnt);
    }
    return monsters;
  }

  static void Kill(MonsterEntity& monster) {
    monster.ObjectEnt->BattleDataUse.CurrentHp = 0;
    MonsterDieSystem::OnDieProcess(monster);
  }

  static void RestHero() { WorldManager::GetInstance().PlayerEnt->PlayerBehaviorCom->OnStopBehavior(); }
};

// The whole way of a new player: farm, challenge the bosses, come back further on.
TEST_F(StageTest, FromTheFieldToTheBossesAndBack) {
  GetData::PlayerTreasureBoxData().StageTreasureBoxLastClaimDateTime = {};  // none was found so far
  Run(60);
  EXPECT_GT(ItemInventoryRecordSystem::GetItemAmount("Item_Gold"), 0);
  EXPECT_GT(GetData::PlayerTitleData().TotalExp, 0);
  EXPECT_GT(GetData::PlayerPurchaseData().DailyMonsterKillPassCount, 0);
  EXPECT_TRUE(TreasureBoxDropSystem::GetNextDropTime().IsSet());
  EXPECT_LE(Monsters().size(), 65u);

  GetData::PlayerTitleData().AbilityInventoryDic["Ability_Gold_AttackStat"].Level = 2000;
  TapOn("StageInfoUI/Button_Boss_Challenge");
  Run(1);
  EXPECT_EQ(Monsters().size(), 0u);
  Run(0.3);
  EXPECT_EQ(Monsters().size(), 1u);
  EXPECT_FALSE(GetDataRealTime.IsBattleStart);
  EXPECT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; }, 1.8));

  for (int level = 2; level <= 4; ++level) {
    ASSERT_TRUE(RunUntil([&] { return Progress().StageLevel == level; }, 20)) << level;
    EXPECT_EQ(Progress().PlayStageLevel, level);
    EXPECT_EQ(Monsters().size(), 0u);
    EXPECT_TRUE(RunUntil([] { return !Monsters().empty(); }, 1.1));
  }

  RestHero();
  const std::pair<int, int> reached = Levels();
  Run(17);
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), "Too strong for now. You can retreat.");
  Run(42);
  EXPECT_EQ(Played(), StageEnum::MainBoss);
  EXPECT_TRUE(RunUntil([] { return Played() == StageEnum::MainWorld; }, 5));
  EXPECT_EQ(Levels(), reached);
  EXPECT_EQ(Online().Data.Text("SELECT parameters FROM analytics WHERE name = 'stage_fail'", {}),
            R"({"stage_number":"4","boss_hp_remain":"100"})");
  Run(5);
  EXPECT_GT(Monsters().size(), 1u);  // a crowd, no boss
  EXPECT_TRUE(IsShown("StageInfoUI"));
  EXPECT_FALSE(IsShown("BattleBarUI"));
}

TEST_F(StageTest, EachWaveTakesThePlayerFurther) {
  struct Case {
    int Highest, Played, Bosses, MaxLevel;
    std::pair<int, int> After;
    bool IsLastStage = false;
  };
  int told = 0;
  UpdateManager::GetInstance().NewStageEvent.Add(Action::Free([&] { ++told; }));
  for (const Case& c : {Case{10, 10, 3, 20000, {13, 13}},
                        {10, 7, 1, 20000, {10, 8}},
                        {10, 9, 3, 20000, {12, 12}},
                        {10, 7, 3, 20000, {10, 10}},
                        {99, 99, 3, 100, {100, 100}, true}}) {
    told = 0;
    EditTable<StageSTO> stages;
    stages->StageSettingInfoData.Stage_Max_Level = c.MaxLevel;
    SaveLoadManager::GetInstance().CacheSys->OnSetBossSpeedUpMultiplier(c.Bosses);
    Progress().StageLevel = c.Highest;
    Progress().PlayStageLevel = c.Played;
    Play(StageEnum::MainBoss);
    Run(3.1);
    const std::vector<MonsterEntity*> bosses = Monsters();
    ASSERT_EQ(std::ssize(bosses), c.Bosses);
    for (MonsterEntity* boss : bosses) {
      EXPECT_EQ(Levels(), std::pair(c.Highest, c.Played));
      Kill(*boss);
    }
    EXPECT_EQ(Levels(), c.After);
    EXPECT_EQ(told > 0, c.After.first > c.Highest);
    EXPECT_EQ(IsShown("WorldEffectUI/Window_Victory"), c.IsLastStage);
    Run(2.5);
    EXPECT_EQ(Played(), c.IsLastStage ? StageEnum::MainWorld : StageEnum::MainBoss);
  }
}

TEST_F(StageTest, AChainOfBossesLeadsThroughTheLands) {
  Progress().StageLevel = Progress().PlayStageLevel = 10;
  Play(StageEnum::MainBoss);
  Run(3.1);
  RestHero();
  const std::string wood = GetDataRealTime.StageMapEnt->GetObject().Name;
  Run(6);
  Kill(*Monsters().front());
  Run(2);
  EXPECT_EQ(Played(), StageEnum::MainBoss);
  EXPECT_NE(GetDataRealTime.StageMapEnt->GetObject().Name, wood);
  EXPECT_TRUE(GetDataRealTime.StageMapEnt->IsBossLight);
}

// What was fought counts, not what the player has chosen since.
TEST_F(StageTest, OneBossIsOneStage) {
  Play(StageEnum::MainBoss);
  Run(3.1);
  TapOn("BattleBarUI/Button_W_Boss_Speed_Up_Fold");
  ASSERT_GT(BattleBarUI::WindowBossSpeedUpSettingUISystem::CurrentMultiplier(), 1);
  Kill(*Monsters().front());
  EXPECT_EQ(Levels(), std::pair(2, 2));
  Run(1.5);
  EXPECT_EQ(std::ssize(Monsters()), BattleBarUI::WindowBossSpeedUpSettingUISystem::CurrentMultiplier());
}

TEST_F(StageTest, TheBarOfSeveralBossesOnlyShrinks) {
  SaveLoadManager::GetInstance().CacheSys->OnSetBossSpeedUpMultiplier(5);
  Play(StageEnum::MainBoss);
  Run(2.5);
  const std::vector<MonsterEntity*> bosses = Monsters();
  ASSERT_EQ(bosses.size(), 5u);
  for (MonsterEntity* boss : bosses) boss->ObjectEnt->BattleDataUse.SetFullHp(100);
  BattleBarUIMgr->OnStartHP({bosses.begin(), bosses.end()});
  RestHero();
  for (const auto& [killed, text] : {std::pair{0u, "400 / 500"}, {1u, "300 / 500"}}) {
    Kill(*bosses[killed]);
    Run(0.2);
    EXPECT_EQ(TextAt("BattleBarUI/Set_HP_Count"), text);
  }
  Run(0.5);
  TapOn("BattleBarUI/Button_Exit");
  Run(0.5);
  EXPECT_EQ(TextAt("PlayerDieUI/Set_Boss_Count"), "Too many bosses at once? In the fight, tap x5 until it says x1.");
}

// Each boss has the whole time, wherever he falls from, and the end names the one that is left.
TEST_F(StageTest, AVictoryTellsWhatWasClearedAndWhoStillStands) {
  const StageContainer& stage = *DataManager::GetInstance().stageContainer;
  Progress().StageLevel = 10;
  Progress().PlayStageLevel = 7;
  Play(StageEnum::MainBoss);
  Run(9);
  RestHero();
  Kill(*Monsters().front());
  Run(1.5);
  ASSERT_EQ(Monsters().size(), 1u);
  EXPECT_TRUE(Monsters().front()->IsStillComing());
  EXPECT_EQ(stage.NewTimerRemainSeconds, stage.NewTimerMaxSeconds);
  Run(2);
  EXPECT_LT(stage.NewTimerRemainSeconds, stage.NewTimerMaxSeconds);
  TapOn("BattleBarUI/Button_Exit");
  Run(1.7);  // it stays until it was read
  EXPECT_TRUE(IsShown("WorldEffectUI/Window_Victory"));
  const std::string boss = MonsterInfoSystem::GetMonsterName(Monsters().front()->MonsterKey);
  EXPECT_EQ(TextAt("WorldEffectUI/Set_Victory_Title"), "Stage 7 cleared!");
  EXPECT_EQ(TextAt("WorldEffectUI/Set_Victory_Won"), boss + " is still awake.");
}

TEST_F(StageTest, ADefeatTellsHowMuchStrengthWasMissing) {
  StageContainer& stage = *DataManager::GetInstance().stageContainer;
  stage.NewTimerMaxSeconds = 60;
  struct Case {
    double HpLeft;
    float SecondsLeft;
    double Strength;
  };
  for (const auto& [hpLeft, secondsLeft, strength] : {Case{0.16, 0, 0.8},
                                                      {0.99, 0, 0.25},
                                                      {0.58, 30, 0.8},  // who left could have gone on for as long
                                                      {0.4, 30, 1},  // and would have won
                                                      {1, 50, 1}}) {  // nobody can tell so early
    stage.NewTimerRemainSeconds = secondsLeft;
    StageDefeatSystem::OnLose(hpLeft);
    EXPECT_NEAR(StageDefeatSystem::GetStrength(GetDataRealTime.PlayStageType), strength, 1e-6) << hpLeft;
    StageDefeatSystem::OnWin();
  }
}

TEST_F(StageTest, TheBarNamesTheFirstWhoIsAwake) {
  SaveLoadManager::GetInstance().CacheSys->OnSetBossSpeedUpMultiplier(2);
  Play(StageEnum::MainBoss);
  Run(2.5);
  for (const int level : {1, 2}) {
    const std::string name = MonsterInfoSystem::GetMonsterName(Monsters().front()->MonsterKey);
    EXPECT_EQ(TextAt("BattleBarUI/Set_Boss_Name"), "Lv." + std::to_string(level) + "-" + name);
    if (level == 1) Kill(*Monsters().front());
    Run(0.2);
  }
}

// A guard throws pillows and gets one back; a lord yawns, and after it every skill is ready.
TEST_F(StageTest, AtHalfTheirHealthBossesHelpTheHero) {
  for (const bool isLord : {false, true}) {
    Progress().StageLevel = Progress().PlayStageLevel = isLord ? 10 : 1;
    Play(StageEnum::MainBoss);
    Run(3.1);
    RestHero();
    MonsterEntity& boss = *Monsters().front();
    BattleData& health = boss.ObjectEnt->BattleDataUse;
    health.SetFullHp(1e9);
    ActiveSkillRowData& skill = SkillActiveSlotSystem::GetActiveSkillPlayList().front();
    skill = {.IsUse = true, .SkillItemKey = "Item_Skill_Active_24"};
    SkillManager::GetInstance().CoolTimeSys->OnCoolTimeStartAll(*WorldManager::GetInstance().PlayerEnt);
    WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(
        *WorldManager::GetInstance().PlayerEnt, boss.ObjectEnt, 6e8, AttackTypeEnum::Normal, false);
    Run(1.5);
    EXPECT_EQ(SkillActiveSlotStopSystem::IsSkillSlotUseStop(), isLord);
    EXPECT_EQ(IsShown("ActiveSkillUI/ActiveSkillSlotUI[0]/Get_Stop_Panel"), isLord);
    Run(2);
    EXPECT_FALSE(SkillActiveSlotStopSystem::IsSkillSlotUseStop());
    EXPECT_EQ(skill.CurrentStatusType == ActiveSkillStatusEnum::Ready, isLord);
    EXPECT_EQ(health.CurrentHp < 4e8, !isLord);
    Play(StageEnum::MainWorld);
  }
}

TEST_F(StageTest, LeavingBeforeAnyWaveFellIsADefeat) {
  Play(StageEnum::MainBoss);
  Run(2.5);
  TapOn("BattleBarUI/Button_Exit");
  Run(1);
  EXPECT_EQ(Played(), StageEnum::MainBoss);  // nobody runs away before the fight
  TapOn("BattleBarUI/Button_Exit");
  Run(0.5);
  EXPECT_EQ(TextAt("PlayerDieUI/Set_Title"), "Retreat");
  EXPECT_FALSE(IsShown("PlayerDieUI/Set_Boss_Count"));
  EXPECT_FALSE(IsShown("WorldEffectUI/Window_Victory"));
  Run(1);
  EXPECT_EQ(Played(), StageEnum::MainWorld);
  EXPECT_EQ(Levels(), std::pair(1, 1));
  Run(15);  // there is time to read
  TapOn("PlayerDieUI/Button_Go_4");
  EXPECT_TRUE(IsShown("EquipmentInventoryUI"));
  EXPECT_FALSE(IsShown("PlayerDieUI"));
}

TEST_F(StageTest, TheFieldFillsUpAndNoFurther) {
  Play(StageEnum::MainWorld);
  Run(1.4);
  EXPECT_FALSE(GetDataRealTime.IsBattleStart);
  Run(0.12);
  EXPECT_TRUE(GetDataRealTime.IsBattleStart);
  RestHero();  // before the first blow
  for (size_t count = 6; count <= 60; count += 6) {
    EXPECT_EQ(Monsters().size(), count);
    Run(2);
  }
  EXPECT_EQ(Monsters().size(), 60u);
  Monsters().front()->OnRelease();
  Run(2);
  EXPECT_EQ(Monsters().size(), 65u);
}

Routine GoHome(std::string& steps) {
  steps += "before ";
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld);
  steps += "after ";
  co_await NextFrame();
  steps += "never";
}

TEST_F(StageTest, OneStageEndsBeforeTheNextBegins) {
  Run(5);
  ASSERT_FALSE(Monsters().empty());
  Play(StageEnum::MainWorld);  // anew
  EXPECT_TRUE(Monsters().empty());

  StageEnum atStop = StageEnum::None;
  UpdateManager::GetInstance().StageStopAndClearEvent.Add(Action::Free([&] { atStop = Played(); }));
  Play(StageEnum::MainBoss);
  EXPECT_EQ(atStop, StageEnum::MainWorld);

  std::string steps;
  StageManager::GetInstance().StageStartSys->OnStartStageSceneChange([&] { return GoHome(steps); }, false);
  Run(5);
  EXPECT_EQ(steps, "before after ");
  EXPECT_EQ(Played(), StageEnum::MainWorld);
  EXPECT_FALSE(Monsters().empty());

  Play(StageEnum::MainWorld);
  Play(StageEnum::HomeTown);  // before the battle began
  Run(5);
  EXPECT_FALSE(GetDataRealTime.IsBattleStart);
  EXPECT_TRUE(Monsters().empty());
}

Routine Fail(bool isLater) {
  if (isLater) co_await Seconds(1);
  throw std::runtime_error("no such map");
}

Routine EndWithoutABattle(bool isLater) {
  if (isLater) co_await Seconds(1);
}

TEST_F(StageTest, NobodyStaysInAnEmptyField) {
  for (Routine (*play)(bool) : {&Fail, &EndWithoutABattle}) {
    for (const bool isLater : {false, true}) {
      Play(StageEnum::MainBoss);
      StageManager::GetInstance().StageStartSys->OnStartStageSceneChange([&] { return play(isLater); }, false);
      Run(5);
      EXPECT_EQ(Played(), StageEnum::MainWorld);
      EXPECT_FALSE(Monsters().empty());
    }
  }
}

TEST_F(StageTest, ThePlayerMayFallBackIntoTheMainWorld) {
  PlayerEntity& hero = *WorldManager::GetInstance().PlayerEnt;
  Play(StageEnum::MainBoss);
  Run(3.5);
  BattleSteps::EndAtOwnerDeath([] { Play(StageEnum::MainWorld); });
  WorldObjectDamageToObjectEntitySystem::OnSendDamageMonsterToTargetObjectEntity(hero.ObjectEnt, 1e12);
  Run(5);
  EXPECT_TRUE(hero.IsAlive());
  EXPECT_TRUE(GetDataRealTime.IsBattleStart);
  EXPECT_TRUE(UIManager::GetInstance().JoystickSys->GetObject().IsActive());

  Play(StageEnum::MainBoss);
  Run(3.5);
  Play(StageEnum::MainWorld);
  Run(2);
  UpdateManager::GetInstance().OwnerPlayerDieEvent.RunThenClear();  // nobody of the old stage hears it
  EXPECT_FALSE(IsShown("PlayerDieUI"));
  EXPECT_TRUE(GetDataRealTime.IsBattleStart);
}

// A whole mode, as short as one can be.
Routine Hunt(std::string& told) {
  constexpr int wave = 3;
  static const MonsterSpawnPackData fox{.Monster_Key = "Monster_Fox", .Monster_Size = 1};
  const BattleSteps::Ending home{
      .BeforeReturn = Action::Free([&] { told += "paid in " + std::string(NameOf(GetDataRealTime.PlayStageType)); }),
      .AfterReturn = Action::Free([&] { told += ", then " + std::string(NameOf(GetDataRealTime.PlayStageType)); })};
  BattleSteps::PlaceFighters();
  BattleSteps::OpenBattleBar();
  for (int i = 0; i < 3; ++i) MonsterSpawnSystem::OnSpawn({.Row = fox, .KillTargetNumber = wave});
  BattleSteps::EndAtKills(2, Action::Free([&] { told += "two fell, "; }));
  BattleSteps::StartBattle();
  co_await BattleSteps::NobodyLeft(wave);
  BattleSteps::Win(home);
}

TEST_F(StageTest, AModeIsAScriptOverTheCommonSteps) {
  std::string told;
  Play(StageEnum::MainBoss);
  StageManager::GetInstance().StageStartSys->OnStartStageSceneChange([&] { return Hunt(told); }, false);
  RestHero();
  Run(0.1);
  for (MonsterEntity* fox : Monsters()) {
    EXPECT_FALSE(IsShown("WorldEffectUI/Window_Victory"));
    Kill(*fox);
    Run(0.1);
  }
  EXPECT_TRUE(IsShown("WorldEffectUI/Window_Victory"));
  Run(3);
  EXPECT_EQ(told, "two fell, two fell, paid in MainBoss, then MainWorld");
  EXPECT_FALSE(IsShown("BattleBarUI"));
}

TEST_F(StageTest, TheBattleBarTellsTheTimeAndTheNumberOfBosses) {
  BattleBarUIManager& bar = *BattleBarUIMgr;
  bar.OnOpenUI();
  for (const auto& [seconds, text] : {std::pair{7.46f, "07.5"}, {59.96f, "60.0"}, {123.4f, "123.4"}, {-1.f, "00.0"}}) {
    DataManager::GetInstance().stageContainer->NewTimerRemainSeconds = seconds;
    bar.NewTimerMonitorUISys->OnStartAndShowUI();
    EXPECT_EQ(TextAt("BattleBarUI/Set_Count_Down"), text);
  }

  EditTable<StageSTO> stages;
  StageSettingInfo& settings = stages->StageSettingInfoData;
  settings.Boss_Speed_Up_Multipliers = {1, 2, 3};
  settings.Boss_Speed_Up_Battle_Time_Reduction_Rates = {1, 0.5f, 0};
  SaveLoadManager::GetInstance().CacheSys->OnSetBossSpeedUpMultiplier(4);
  bar.OnStartBossSpeedUp();
  for (const auto& [text, rate] : {std::pair{"x1", 1.f}, {"x2", 0.5f}, {"x3", 0.01f}, {"x1", 1.f}}) {
    EXPECT_EQ(TextAt("BattleBarUI/Set_Speed_Up_Fold"), text);
    EXPECT_EQ(BattleBarUI::WindowBossSpeedUpSettingUISystem::GetBossSpeedUpBattleTimeRate(), rate);
    TapOn("BattleBarUI/Button_W_Boss_Speed_Up_Fold");
  }
}

}  // namespace
}  // namespace Tovalen

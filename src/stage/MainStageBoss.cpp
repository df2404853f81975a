#include "stage/MainStageBoss.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "data/tables/StageSTO.h"
#include "engine/loop/FrameTime.h"
#include "item/ItemPack.h"
#include "monster/MonsterDrop.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterInfo.h"
#include "save/ClientSave.h"
#include "server/Analytics.h"
#include "stage/BattleSteps.h"
#include "stage/FieldSweep.h"
#include "stage/StageManager.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"
#include "stage/ui/BattleBarUI.h"
#include "world/Fallen.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/map/MapManager.h"
#include "world/player/PlayerEntity.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {

namespace {

using SpeedUp = BattleBarUI::WindowBossSpeedUpSettingUISystem;

constexpr double WallSeconds = 0.3;  // to and fro, so that the field doesn't just jump
constexpr double SecondsToBar = 2, SecondsToBattle = 1;
constexpr double SecondsToNext = 1, SecondsToWarning = 0.85;  // after the last boss fell
constexpr double QuickFight = 10;  // seconds with a boss; after some of those the player may call several at once
constexpr int QuickFights = 4;
constexpr double ShortFight = 5;  // seconds; a chain of those has no warnings, they would never end

// Several stand side by side, every second one further back.
Vec2 PlaceOf(int boss, int bossCount) {
  constexpr float widest = 4.2f, field = 5.8f, back = 1.3f;
  const float apart = std::min(widest, field / static_cast<float>(std::max(bossCount - 1, 1)));
  const float fromMiddle = static_cast<float>(boss) - static_cast<float>(bossCount - 1) / 2;
  return {apart * fromMiddle, bossCount > 2 && boss % 2 == 1 ? back : 0};
}

MonsterEntity* SpawnOneOf(const MonsterSpawnPackData& pack, int stageLevel, int number, int bossCount, bool isInHaste) {
  const float ofMany = bossCount > 3 ? 0.55f : 0.72f;  // of its size, so that they hide nobody
  MonsterEntity* boss = BattleSteps::SpawnBoss(pack, stageLevel, PlaceOf(number, bossCount), isInHaste);
  if (boss && bossCount > 2) boss->GetObject().LocalScale = boss->GetObject().LocalScale * ofMany;
  return boss;
}

bool IsAwake(const Ref<MonsterEntity>& boss) {
  return boss && boss->ObjectEnt->BattleDataUse.IsRemainHp();
}

bool IsWindowOpen() {
  return UIManager::GetInstance().AndroidBackButtonCloseSys->IsHaveStack();
}

void ShowWarning(int seconds) {
  if (IsWindowOpen()) return;
  WorldEffectUIMgr->OnOpenBossWindowUI(seconds,
                                       StageInfoSystem::GetMainStageBossName(StageInfoSystem::GetLastPlayStage()));
}

// Where the boss lives. It takes a moment to draw, behind the black wall.
void ShowLand() {
  MapSettingSystem& map = *MapManager::GetInstance().SettingSys;
  map.OnSetCurrentStageMap();
  map.OnSetBossLight(true);
}

// Moves the player on by one boss, from the stage that is played: whoever farms an easier one clears that one. False: it
// was the last stage.
bool RecordClear() {
  if (StageCheckSystem::IsNewClear()) {
    StageRecordSystem::OnSetStageClearLevelPlus();
    UpdateManager::GetInstance().NewStageEvent.Run();
  }
  if (StageCheckSystem::IsMaxStage(StageInfoSystem::GetPlayStageLevel())) return false;
  StageRecordSystem::OnSetPlayStageLevelPlus();
  return true;
}

}  // namespace

Routine StageMainStageBossPlaySystem::StartBossStage() {
  clearedLevel = quickWaves = 0;
  SoundManager::GetInstance().PlaySys->OnBGMPlayLoop("Sound_Bgm_Battle_Boss", 1);
  constexpr double secondsOfSweep = StageObjectEntityCircleCleanerSystem::SecondsInSight;
  co_await Seconds(secondsOfSweep);
  if (!IsWindowOpen()) BlackWallUIMgr->OnOpenShortFade(WallSeconds);
  co_await Seconds(WallSeconds);

  ShowLand();
  Fallen::HideAll();
  BattleSteps::PlaceFightersBeforeBoss();
  SpawnWave(SpeedUp::CurrentMultiplier());
  ShowWarning(2);
  co_await Seconds(SecondsToBar - WallSeconds - secondsOfSweep);

  const Action end{this, &StageMainStageBossPlaySystem::OnFailOrVictoryOrExit};
  BattleSteps::EndAtOwnerDeath(end);
  UpdateManager::GetInstance().MonsterDieEvent.Add({this, &StageMainStageBossPlaySystem::OnNextBossSpawn});
  BattleSteps::OpenBattleBar();
  BattleSteps::EndAtExit(end);
  BattleBarUIMgr->OnStartHP(bossList);
  BattleBarUIMgr->OnStartBossSpeedUp();
  SetWaveTime();
  BattleSteps::StartTime();
  co_await Seconds(SecondsToBattle);

  waveBegan = Time.Game;
  BattleSteps::StartBattle();
}

// The bosses of the highest stage reached and of those after it.
void StageMainStageBossPlaySystem::SpawnWave(int bossCount, bool isInHaste) {
  waveLevel = StageInfoSystem::GetLastPlayStage();
  waveBegan = Time.Game;
  bossList.clear();
  for (int level = waveLevel; level < waveLevel + bossCount; ++level) {
    const StageInfo* stage = StageInfoSystem::GetStageInfo(level);
    const MonsterSpawnPackData* pack =
        stage ? MonsterSpawnPackInfoSystem::GetSpawnPackFirst(stage->Boss_Monster_Spawn_Key) : nullptr;
    MonsterEntity* boss = pack ? SpawnOneOf(*pack, level, level - waveLevel, bossCount, isInHaste) : nullptr;
    if (boss) bossList.push_back(boss);
  }
}

void StageMainStageBossPlaySystem::SetWaveTime() {
  const StageInfo* stage = StageInfoSystem::GetLastPlayStageInfo();
  const float seconds = stage ? stage->Battle_Time * SpeedUp::GetBossSpeedUpBattleTimeRate() : 0;
  BattleSteps::SetTime(seconds, {this, &StageMainStageBossPlaySystem::OnFailOrVictoryOrExit});
}

bool StageMainStageBossPlaySystem::OnCheckAllBossDead() const {
  return std::ranges::none_of(bossList, &IsAwake);
}

bool StageMainStageBossPlaySystem::AreAllThere() const {
  return std::ranges::none_of(bossList, [](const Ref<MonsterEntity>& boss) { return boss && boss->IsStillComing(); });
}

void StageMainStageBossPlaySystem::OnNextBossSpawn() {
  if (!OnCheckAllBossDead()) return;
  StageManager::GetInstance().StageStartSys->OnStartStageSceneChange([this] { return NextWave(); }, false);
}

// What the bosses of the wave have left, in one list.
void StageMainStageBossPlaySystem::TellClear() const {
  if (IsWindowOpen() || GetDataRealTime.IsPowerSaveMode) return;
  std::vector<ItemInventoryData> won;
  for (int boss = 0; boss < GetBossCount(); ++boss) {
    MonsterDropItemListSystem::OnSetStageBossReward(won, waveLevel + boss);
  }
  WorldEffectUIMgr->OnOpenClearedWindowUI(clearedLevel, ItemInventoryDataListMergeSystem::GetMergeToUniqueList(won));
}

Routine StageMainStageBossPlaySystem::NextWave() {
  StageDefeatSystem::OnWin();
  const int levelBefore = StageInfoSystem::GetLastPlayStage();
  bool isLastStage = false;
  for (size_t i = 0; i < bossList.size() && !isLastStage; ++i) {
    clearedLevel = StageInfoSystem::GetPlayStageLevel();
    isLastStage = !RecordClear();
  }
  AnalyticsLogSystem::OnStageUp(levelBefore, StageInfoSystem::GetLastPlayStage());
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  if (isLastStage) {
    GoHome();
    co_return;
  }

  quickWaves = bossList.size() == 1 && Time.Game - waveBegan < QuickFight ? quickWaves + 1 : 0;
  if (quickWaves >= QuickFights) BattleBarUIMgr->WindowBossSpeedUpSettingUISys->OnAdvise();
  const int bossCount = SpeedUp::CurrentMultiplier();  // the player may have chosen anew
  SetWaveTime();
  TellClear();
  const bool isWarned = Time.Game - waveBegan > ShortFight;
  const bool isOtherLand = isWarned && !IsWindowOpen() &&
                           StageInfoSystem::GetStageNameInfoByStageLevel(levelBefore) !=
                               StageInfoSystem::GetStageNameInfoByStageLevel(StageInfoSystem::GetLastPlayStage());
  co_await Seconds(SecondsToWarning - WallSeconds);
  if (isOtherLand) BlackWallUIMgr->OnOpenShortFade(WallSeconds);
  co_await Seconds(WallSeconds);
  if (isOtherLand) ShowLand();
  if (isWarned) ShowWarning(2);
  co_await Seconds(SecondsToNext - SecondsToWarning);

  SpawnWave(bossCount, !isWarned);
  BattleBarUIMgr->OnStartHP(bossList);
  co_await Until([this] { return AreAllThere(); });
  BattleSteps::StartTime();
}

float StageMainStageBossPlaySystem::GetHpLeft() const {
  float hpLeft = 0;
  for (const Ref<MonsterEntity>& boss : bossList) {
    if (boss) hpLeft = std::max(hpLeft, boss->ObjectEnt->BattleDataUse.GetHpFillAmount());
  }
  return hpLeft;
}

void StageMainStageBossPlaySystem::OnFailOrVictoryOrExit() {
  const float hpLeft = GetHpLeft();
  // Who stood before several may well win against one.
  StageDefeatSystem::OnLose(bossList.empty() ? 0 : hpLeft / static_cast<float>(bossList.size()));
  AnalyticsLogSystem::LogStageFail(waveLevel, hpLeft * 100);
  GoHome();
}

void StageMainStageBossPlaySystem::GoHome() {
  BattleBarUIMgr->WindowBossSpeedUpSettingUISys->OnHideUI();
  WorldEffectUIMgr->OnCloseBossWindowUI();  // it may still tell of a boss that won't be fought
  if (clearedLevel == 0) return BattleSteps::Lose();
  BattleSteps::Win(
      {.Title = GetWord::Key("Lang_World_Effect_UI_Stage_Cleared_N", {clearedLevel}), .Won = TellWhoIsAwake()});
}

LiveText StageMainStageBossPlaySystem::TellWhoIsAwake() const {
  const auto awake = std::ranges::find_if(bossList, &IsAwake);
  if (awake == bossList.end()) return {};
  return GetWord::Key("Lang_World_Effect_UI_Still_Awake_N", {MonsterInfoSystem::GetMonsterName((*awake)->MonsterKey)});
}

}  // namespace Tovalen

#include "stage/MainStageBoss.h"

#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/tables/StageSTO.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterInfo.h"
#include "save/ClientSave.h"
#include "server/Analytics.h"
#include "stage/BattleSteps.h"
#include "stage/StageManager.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"
#include "stage/ui/BattleBarUI.h"
#include "world/ObjectEntity.h"
#include "world/map/MapManager.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {

namespace {

using SpeedUp = BattleBarUI::WindowBossSpeedUpSettingUISystem;

constexpr double WallSeconds = 0.3;  // to and fro, so that the field doesn't just jump

// Several stand side by side, every second one further back.
Vec2 PlaceOf(int boss, int bossCount) {
  constexpr float widest = 4.2f, field = 5.8f, back = 1.3f;
  const float apart = std::min(widest, field / static_cast<float>(std::max(bossCount - 1, 1)));
  const float fromMiddle = static_cast<float>(boss) - static_cast<float>(bossCount - 1) / 2;
  return {apart * fromMiddle, bossCount > 2 && boss % 2 == 1 ? back : 0};
}

MonsterEntity* SpawnOneOf(const MonsterSpawnPackData& pack, int stageLevel, int number, int bossCount) {
  constexpr float ofMany = 0.72f;  // of its size, so that all have room
  MonsterEntity* boss = BattleSteps::SpawnBoss(pack, stageLevel, PlaceOf(number, bossCount));
  if (boss && bossCount > 2) boss->GetObject().LocalScale = boss->GetObject().LocalScale * ofMany;
  return boss;
}

void ShowWarning(int seconds) {
  WorldEffectUIMgr->OnOpenBossWindowUI(seconds,
                                       StageInfoSystem::GetMainStageBossName(StageInfoSystem::GetLastPlayStage()));
}

// Moves the player on by one boss. False: it was the last stage.
bool RecordClear() {
  if (StageCheckSystem::IsNewClear()) StageRecordSystem::OnSetStageClearLevelPlus();
  if (StageCheckSystem::IsMaxStage(StageInfoSystem::GetPlayStageLevel())) return false;
  StageRecordSystem::OnSetPlayStageLevelPlus();
  return true;
}

}  // namespace

Routine StageMainStageBossPlaySystem::StartBossStage() {
  clearCount = 0;
  SoundManager::GetInstance().PlaySys->OnBGMPlayLoop("Sound_Bgm_Battle_Boss", 1);
  BlackWallUIMgr->OnOpenShortFade(WallSeconds);
  co_await Seconds(WallSeconds);

  MapSettingSystem& map = *MapManager::GetInstance().SettingSys;
  map.OnSetCurrentStageMap();
  map.OnSetBossLight(true);
  BattleSteps::PlaceFightersBeforeBoss();
  SpawnWave(SpeedUp::CurrentMultiplier());
  if (!UIManager::GetInstance().AndroidBackButtonCloseSys->IsHaveStack()) ShowWarning(2);
  co_await Seconds(2 - WallSeconds);

  const Action end{this, &StageMainStageBossPlaySystem::OnFailOrVictoryOrExit};
  BattleSteps::EndAtOwnerDeath(end);
  UpdateManager::GetInstance().MonsterDieEventSys->Add({this, &StageMainStageBossPlaySystem::OnNextBossSpawn});
  BattleSteps::OpenBattleBar();
  BattleSteps::EndAtExit(end);
  BattleBarUIMgr->OnStartHP(bossList);
  BattleBarUIMgr->OnStartBossSpeedUp();
  SetWaveTime();
  BattleSteps::StartTime();
  co_await Seconds(1);

  BattleSteps::StartBattle();
}

// The bosses of the highest stage reached and of those after it.
void StageMainStageBossPlaySystem::SpawnWave(int bossCount) {
  const int firstLevel = StageInfoSystem::GetLastPlayStage();
  bossList.clear();
  for (int level = firstLevel; level < firstLevel + bossCount; ++level) {
    const StageInfo* stage = StageInfoSystem::GetStageInfo(level);
    const MonsterSpawnPackData* pack =
        stage ? MonsterSpawnPackInfoSystem::GetSpawnPackFirst(stage->Boss_Monster_Spawn_Key) : nullptr;
    MonsterEntity* boss = pack ? SpawnOneOf(*pack, level, level - firstLevel, bossCount) : nullptr;
    if (boss) bossList.push_back(boss);
  }
}

void StageMainStageBossPlaySystem::SetWaveTime() {
  const StageInfo* stage = StageInfoSystem::GetLastPlayStageInfo();
  const float seconds = stage ? stage->Battle_Time * SpeedUp::GetBossSpeedUpBattleTimeRate() : 0;
  BattleSteps::SetTime(seconds, {this, &StageMainStageBossPlaySystem::OnFailOrVictoryOrExit});
}

bool StageMainStageBossPlaySystem::OnCheckAllBossDead() const {
  return std::ranges::none_of(
      bossList, [](const Ref<MonsterEntity>& boss) { return boss && boss->ObjectEnt->BattleDataUse.IsRemainHp(); });
}

void StageMainStageBossPlaySystem::OnNextBossSpawn() {
  if (!OnCheckAllBossDead()) return;
  StageManager::GetInstance().StageStartSys->OnStartStageSceneChange([this] { return NextWave(); }, false);
}

Routine StageMainStageBossPlaySystem::NextWave() {
  ++clearCount;
  const int levelBefore = StageInfoSystem::GetLastPlayStage();
  bool isLastStage = false;
  for (size_t i = 0; i < bossList.size() && !isLastStage; ++i) isLastStage = !RecordClear();
  AnalyticsLogSystem::OnStageUp(levelBefore, StageInfoSystem::GetLastPlayStage());
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  if (isLastStage) {
    OnFailOrVictoryOrExit();
    co_return;
  }

  const int bossCount = SpeedUp::CurrentMultiplier();  // the player may have chosen anew
  SetWaveTime();
  ShowWarning(2);
  co_await Seconds(1);

  SpawnWave(bossCount);
  BattleBarUIMgr->OnStartHP(bossList);
  BattleSteps::StartTime();
}

void StageMainStageBossPlaySystem::OnFailOrVictoryOrExit() {
  BattleBarUIMgr->WindowBossSpeedUpSettingUISys->OnHideUI();
  WorldEffectUIMgr->OnCloseBossWindowUI();  // it may still tell of a boss that won't be fought
  clearCount > 0 ? BattleSteps::Win({}) : BattleSteps::Lose();
}

}  // namespace Tovalen

#include "stage/MainStageBoss.h"

#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "data/tables/StageSTO.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterInfo.h"
#include "monster/MonsterSpawn.h"
#include "save/ClientSave.h"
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

MonsterEntity* SpawnBoss(const MonsterSpawnPackData& pack, int stageLevel) {
  DataManager::GetInstance().stageContainer->CurrentBossKey = pack.Monster_Key;
  return MonsterSpawnSystem::OnSpawn({.Row = pack,
                                      .StageLevel = stageLevel,
                                      .IsBoss = true,
                                      .Target = MonsterTargetKindEnum::ToPlayer,
                                      .IsWeakened = true,
                                      .Effect = "Effect_Boss_Sapwn"});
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
  MapManager::GetInstance().SettingSys->OnSetCurrentStageMap();
  UIManager& ui = UIManager::GetInstance();
  if (!ui.AndroidBackButtonCloseSys->IsHaveStack()) WorldEffectUIMgr->OnOpenBossWindowUI(3);
  SoundManager::GetInstance().PlaySys->OnBGMPlayLoop("Sound_Bgm_Battle_Boss", 1);
  co_await Seconds(2);

  const Action end{this, &StageMainStageBossPlaySystem::OnFailOrVictoryOrExit};
  BattleSteps::PlaceFighters();
  BattleSteps::EndAtOwnerDeath(end);
  UpdateManager::GetInstance().MonsterDieEventSys->Add({this, &StageMainStageBossPlaySystem::OnNextBossSpawn});
  BattleSteps::OpenBattleBar();
  BattleSteps::EndAtExit(end);
  BattleBarUIMgr->OnStartBossSpeedUp();
  SpawnWave(SpeedUp::CurrentMultiplier());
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
    MonsterEntity* boss = pack ? SpawnBoss(*pack, level) : nullptr;
    if (boss) bossList.push_back(boss);
  }
  BattleBarUIMgr->OnStartHP(bossList);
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
  bool isLastStage = false;
  for (size_t i = 0; i < bossList.size() && !isLastStage; ++i) isLastStage = !RecordClear();
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  if (isLastStage) {
    OnFailOrVictoryOrExit();
    co_return;
  }

  const int bossCount = SpeedUp::CurrentMultiplier();  // the player may have chosen anew
  SetWaveTime();
  WorldEffectUIManager& effects = *WorldEffectUIMgr;
  effects.OnOpenBossWindowUI(1);
  effects.OnOpenAllAlertWindowUI(StageInfoSystem::GetMainStageBossName(StageInfoSystem::GetLastPlayStage()), 4);
  co_await Seconds(1);

  SpawnWave(bossCount);
  BattleSteps::StartTime();
}

void StageMainStageBossPlaySystem::OnFailOrVictoryOrExit() {
  BattleBarUIMgr->WindowBossSpeedUpSettingUISys->OnHideUI();
  WorldEffectUIMgr->OnCloseAllAlertWindowUI();  // it may still tell of a boss that won't be fought
  clearCount > 0 ? BattleSteps::Win({}) : BattleSteps::Lose();
}

}  // namespace Tovalen

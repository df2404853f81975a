#include "stage/StageStart.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "engine/Action.h"
#include "monster/MonsterDie.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "skill/SkillActionEvents.h"
#include "stage/FieldSweep.h"
#include "stage/StageBattle.h"
#include "stage/StageManager.h"
#include "stage/StageMode.h"
#include "stage/StageProgress.h"
#include "stage/StageTimers.h"
#include "stage/ui/PlayerDieUI.h"
#include "stat/StatBattleData.h"
#include "world/CameraSystem.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

namespace {

constexpr double RetrySeconds = 10;  // when the main world itself fails

// Listeners hold only for the stage in which they were added.
void ClearEvents() {
  UpdateManager& update = UpdateManager::GetInstance();
  StageSettingSystem::OnClearEvents();
  update.MonsterDieEvent.Clear();
  update.MonsterHitEvent.Clear();
}

Routine StartMode(const StageMode& mode, const std::string& key) {
  if (!mode.Start) throw std::logic_error("start/StageModes.cpp has no start for it");
  Event& atStop = UpdateManager::GetInstance().StageStopAndClearEvent;
  for (const StageScreen& screen : mode.Screens) {
    screen.Now();
    atStop.Add(screen.AtStop);
  }
  return mode.Start(key);
}

}  // namespace

void StageTypeSystem::OnSet(StageEnum stageType) {
  GetDataRealTime.PlayStageType = stageType;
}
StageEnum StageTypeSystem::OnGet() {
  return GetDataRealTime.PlayStageType;
}

void StageClearSystem::OnCurrentStageClear() {
  StageBattleStartSystem::OnBattleStop();
  PlayerBehaviorAnimationSystem::OnAllPauseStop();
  MonsterClearSystem::OnMonsterEntityAllClear();
  SkillActionStopEventSystem::OnAllStopStartAndClear();
  WorldBulletListSystem::OnAllClearActiveBulletAndRelease();

  StageManager::GetInstance().NewBattleTimerSys->OnSTopTimerCountDown();
  UpdateManager::GetInstance().StageStopAndClearEvent.RunThenClear();
  ClearEvents();
}

void StageStartSystem::OnStart(StageEnum stageEnum, std::string key) {
  if (stageEnum != StageEnum::Cutscene) {
    CameraSystem& camera = *WorldManager::GetInstance().CameraSys;
    camera.OnCutsceneRestoreCameraTarget();
    camera.OnReapplyCachedCameraViewSize();
  }

  const StageMode& mode = ModeOf(stageEnum);
  const bool isPlayed = StageCheckSystem::IsCurrentStageTypeTrue(stageEnum);
  if (mode.IsRepeatIgnored && isPlayed) return;
  if (!mode.IsFarmed && PlayerDieUIMgr.IsOpen()) PlayerDieUIMgr->OnCloseUI();  // it told of the fight before

  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  if (mode.IsStageLadder && hero) StageObjectEntityCircleCleanerSystem::OnStartKillMonster(hero->ObjectEnt->TeamNumber);
  StageClearSystem::OnCurrentStageClear();  // the old stage ends while its type is still set
  StageTypeSystem::OnSet(stageEnum);
  SaveLoadManager::GetInstance().ClientSaveSys->OnPlayerDataSave();
  StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
  AlarmManager::OnSomethingChanged();
  // Nobody fights there.
  if (stageEnum == StageEnum::None || stageEnum == StageEnum::HomeTown) return StopRoutines();
  if (mode.Stop) UpdateManager::GetInstance().StageStopAndClearEvent.Add(mode.Stop);
  const auto play = [&mode, isPlayed, key = std::move(key)] {
    // Who goes to a fight wants to see it; behind the wall, or the field would flash up before. On the way from stage to
    // stage the player may look after other things.
    if (!isPlayed && mode.IsOfPlace()) UIManager::GetInstance().AndroidBackButtonCloseSys->OnCloseAll();
    return StartMode(mode, key);
  };
  OnStartStageSceneChange(play, mode.IsNeedLoadingWall && !isPlayed);
}

void StageStartSystem::StopRoutines() {
  ++lastChange;
  stageChangeHandle.Stop();
  stageSubChangeHandle.Stop();
}

void StageStartSystem::OnStartStageSceneChange(const std::function<Routine()>& play, bool isNeedLoadingWall) {
  StopRoutines();
  const int change = lastChange;
  const Routine started = ChangeScene(play, isNeedLoadingWall, change);
  if (change == lastChange) stageChangeHandle = started;
}

Routine StageStartSystem::ChangeScene(std::function<Routine()> play, bool isNeedLoadingWall, int change) {
  StageRecordSystem::OnSetStageChange(true);
  if (isNeedLoadingWall) {
    BlackWallUIMgr->OnOpenFadeInOutBlackWallTween(0.5, 1, 0.5);
    co_await Seconds(0.5);
  }
  std::string fault = "It ended without a battle";
  bool isBattle = false;
  try {
    Routine started = play();
    if (change != lastChange) {  // it went on to another stage before its first wait
      started.Stop();
      co_return;
    }
    stageSubChangeHandle = started;
    StageRecordSystem::OnSetStageChange(false);
    co_await started;
    isBattle = GetDataRealTime.IsBattleStart;
  } catch (const std::exception& error) {
    fault = error.what();
  }
  if (change != lastChange || isBattle) co_return;

  // Else the player would stand in an empty field for ever.
  StageRecordSystem::OnSetStageChange(false);
  const StageEnum stage = GetDataRealTime.PlayStageType;
  CustomLog::ErrorStop("[Stage] " + std::string(NameOf(stage)) + " : " + fault);
  if (stage == StageEnum::MainWorld) co_await Seconds(RetrySeconds);
  OnStart(StageEnum::MainWorld);
}

}  // namespace Tovalen

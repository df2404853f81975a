#include "stage/StageStart.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/BlackWallUI.h"
#include "engine/Action.h"
#include "monster/MonsterDie.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "skill/SkillActionEvents.h"
#include "skill/SkillManager.h"
#include "stage/MainStage.h"
#include "stage/MainStageBoss.h"
#include "stage/StageBattle.h"
#include "stage/StageManager.h"
#include "stage/StageProgress.h"
#include "stat/StatBattleData.h"
#include "world/CameraSystem.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/player/PlayerBehavior.h"

namespace Tovalen {

namespace {

struct StageMode {
  Routine (*Start)();  // sets the field up and runs the battle
  void (*Stop)();  // runs once, when the next stage starts
  bool IsRepeatIgnored = true;
  bool IsNeedLoadingWall = true;
};

StageManager& Stages() {
  return StageManager::GetInstance();
}

// A new mode adds its row. Types without one leave the field empty.
const StageMode& ModeOf(StageEnum type) {
  static const std::map<StageEnum, StageMode> modes{
      {StageEnum::MainWorld,
       {.Start = [] { return StageMainStagePlaySystem::StartMainStage(); },
        .Stop = [] { StageMainStagePlaySystem::OnStopStage(); },
        .IsRepeatIgnored = false,
        .IsNeedLoadingWall = false}},
      {StageEnum::MainBoss,
       {.Start = [] { return Stages().MainStageBossPlaySys->StartBossStage(); },
        .Stop = [] { Stages().MainStageBossPlaySys->OnStopBossStage(); },
        .IsRepeatIgnored = false,
        .IsNeedLoadingWall = false}},
  };
  static const StageMode emptyField{
      .Start = []() -> Routine { co_return; }, .Stop = [] {}, .IsRepeatIgnored = false, .IsNeedLoadingWall = false};
  const auto found = modes.find(type);
  return found == modes.end() ? emptyField : found->second;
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
  SkillManager::GetInstance().ActionStopEventSys->OnAllStopStartAndClear();
  WorldBulletListSystem::OnAllClearActiveBulletAndRelease();

  UpdateManager& update = UpdateManager::GetInstance();
  update.StageStopAndClearEventSys->OnStartAndClearEvent();
  StageSettingSystem::OnClearEvents();
  update.BattleKillCountGoalEventSys->Clear();
  update.MonsterDieEventSys->Clear();
}

void StageStartSystem::OnStart(StageEnum stageEnum) {
  if (stageEnum != StageEnum::Cutscene) {
    CameraSystem& camera = *WorldManager::GetInstance().CameraSys;
    camera.OnCutsceneRestoreCameraTarget();
    camera.OnReapplyCachedCameraViewSize();
  }

  const StageMode& mode = ModeOf(stageEnum);
  if (mode.IsRepeatIgnored && StageCheckSystem::IsCurrentStageTypeTrue(stageEnum)) return;

  StageClearSystem::OnCurrentStageClear();  // the old stage ends while its type is still set
  StageTypeSystem::OnSet(stageEnum);
  SaveLoadManager::GetInstance().ClientSaveSys->OnPlayerDataSave();
  StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
  UpdateManager::GetInstance().StageStopAndClearEventSys->OnAddEvent(mode.Stop);
  OnStartStageSceneChange(mode.Start, mode.IsNeedLoadingWall);
}

void StageStartSystem::OnStartStageSceneChange(const std::function<Routine()>& play, bool isNeedLoadingWall) {
  stageChangeHandle.Stop();
  stageSubChangeHandle.Stop();
  const int change = ++lastChange;
  const Routine started = ChangeScene(play, isNeedLoadingWall, change);
  if (change == lastChange) stageChangeHandle = started;
}

Routine StageStartSystem::ChangeScene(std::function<Routine()> play, bool isNeedLoadingWall, int change) {
  StageRecordSystem::OnSetStageChange(true);
  if (isNeedLoadingWall) {
    BlackWallUIMgr->OnOpenFadeInOutBlackWallTween(0.5, 1, 0.5);
    co_await Seconds(0.5);
  }
  Routine started = play();
  if (change != lastChange) {  // it went on to another stage before its first wait
    started.Stop();
    co_return;
  }
  stageSubChangeHandle = started;
  StageRecordSystem::OnSetStageChange(false);
}

}  // namespace Tovalen

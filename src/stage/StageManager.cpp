#include "stage/StageManager.h"

#include "stage/EventItemDrops.h"
#include "stage/FieldMonsters.h"
#include "stage/MainStage.h"
#include "stage/MainStageBoss.h"
#include "stage/StageBattle.h"
#include "stage/StageLayouts.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"
#include "stage/StageTimers.h"

namespace Tovalen {

StageManager::StageManager() = default;
StageManager::~StageManager() = default;

void StageManager::OnInit() {
  BattleStartSys = std::make_unique<StageBattleStartSystem>();
  CheckSys = std::make_unique<StageCheckSystem>();
  TypeSys = std::make_unique<StageTypeSystem>();
  StageStartSys = std::make_unique<StageStartSystem>();
  MainStagePlaySys = std::make_unique<StageMainStagePlaySystem>();
  MainStageBossPlaySys = std::make_unique<StageMainStageBossPlaySystem>();
  InfoSys = std::make_unique<StageInfoSystem>();
  RandomMonsterSys = std::make_unique<StageRandomMonsterSystem>();
  SettingSys = std::make_unique<StageSettingSystem>();
  UiOnOffSys = std::make_unique<StageUiOnOffSystem>();
  PhaseSys = std::make_unique<StagePhaseSystem>();
  BattleKillCountSys = std::make_unique<StageBattleKillCountSystem>();
  SubTimerCountDownSys = std::make_unique<StageSubTimerCountDownSystem>();
  ContainerRecordSys = std::make_unique<StageContainerRecordSystem>();
  ContainerCheckSys = std::make_unique<StageContainerCheckSystem>();
  ObjectEntityCircleCleanerSys = std::make_unique<StageObjectEntityCircleCleanerSystem>();
  ClearSys = std::make_unique<StageClearSystem>();
  NewBattleTimerSys = std::make_unique<StageNewBattleTimerSystem>();
  RecordSys = std::make_unique<StageRecordSystem>();
  EventItemDropSys = std::make_unique<StageEventItemDropSystem>();
  IsDone = true;
}

}  // namespace Tovalen

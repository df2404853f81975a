// What is played on the field: one stage at a time, of one mode.
//
//   StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainBoss);
//
// A new mode adds its play system here and its row in StageStart.cpp.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class StageMainStageBossPlaySystem;
struct StageMainStagePlaySystem;
class StageNewBattleTimerSystem;
class StageObjectEntityCircleCleanerSystem;
class StageStartSystem;
class StageSubTimerCountDownSystem;
struct StageBattleKillCountSystem;
struct StageBattleStartSystem;
struct StageCheckSystem;
struct StageClearSystem;
struct StageContainerCheckSystem;
struct StageContainerRecordSystem;
struct StageEventItemDropSystem;
struct StageInfoSystem;
struct StagePhaseSystem;
struct StageRandomMonsterSystem;
struct StageRecordSystem;
struct StageSettingSystem;
struct StageTypeSystem;
struct StageUiOnOffSystem;

class StageManager : public Singleton<StageManager> {
 public:
  StageManager();
  ~StageManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<StageBattleStartSystem> BattleStartSys;  // nothing fights while the battle is off
  std::unique_ptr<StageCheckSystem> CheckSys;  // how far the player has come, and what is played
  std::unique_ptr<StageTypeSystem> TypeSys;  // the mode that is played
  std::unique_ptr<StageStartSystem> StageStartSys;  // the one way from stage to stage
  std::unique_ptr<StageMainStagePlaySystem> MainStagePlaySys;
  std::unique_ptr<StageMainStageBossPlaySystem> MainStageBossPlaySys;
  std::unique_ptr<StageInfoSystem> InfoSys;  // what the tables say of a stage level
  std::unique_ptr<StageRandomMonsterSystem> RandomMonsterSys;  // draws a monster by weight
  std::unique_ptr<StageSettingSystem> SettingSys;  // what ends a battle
  std::unique_ptr<StageUiOnOffSystem> UiOnOffSys;  // which screens a mode shows
  std::unique_ptr<StagePhaseSystem> PhaseSys;  // counts the waves of a battle
  std::unique_ptr<StageBattleKillCountSystem> BattleKillCountSys;  // a battle that is won by so many kills
  std::unique_ptr<StageSubTimerCountDownSystem> SubTimerCountDownSys;
  std::unique_ptr<StageContainerRecordSystem> ContainerRecordSys;
  std::unique_ptr<StageContainerCheckSystem> ContainerCheckSys;
  std::unique_ptr<StageObjectEntityCircleCleanerSystem> ObjectEntityCircleCleanerSys;  // sweeps the field
  std::unique_ptr<StageClearSystem> ClearSys;  // ends all that a stage has running
  std::unique_ptr<StageNewBattleTimerSystem> NewBattleTimerSys;  // the time that a battle has
  std::unique_ptr<StageRecordSystem> RecordSys;  // the player gets further
  std::unique_ptr<StageEventItemDropSystem> EventItemDropSys;  // what monsters drop besides during events
};

}  // namespace Tovalen

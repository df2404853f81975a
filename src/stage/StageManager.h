// What is played on the field: one stage at a time, of one mode.
//
//   StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainBoss);
//
// A new mode is a row of StageModes.cpp. Only one that remembers something between its steps has a system here.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class StageMainStageBossPlaySystem;
class StageNewBattleTimerSystem;
class StageStartSystem;

// Systems without state are called by name:
//   stage/EventItemDrops.h
//     StageEventItemDropSystem: what monsters drop besides during events
//   stage/FieldSweep.h
//     StageObjectEntityCircleCleanerSystem: the crowd falls asleep when the boss is called
//   stage/MainStage.h
//     StageMainStagePlaySystem
//   stage/StageBattle.h
//     StageBattleKillCountSystem: a battle that is won by so many kills
//     StageBattleStartSystem: nothing fights while the battle is off
//     StageSettingSystem: what ends a battle
//   stage/StageMode.h
//     PlayedMode: the rules of the battle that is fought
//   stage/StageProgress.h
//     StageCheckSystem: how far the player has come, and what is played
//     StageInfoSystem: what the tables say of a stage level
//     StageRecordSystem: the player gets further
//   stage/StageStart.h
//     StageClearSystem: ends all that a stage has running
//     StageTypeSystem: the mode that is played
class StageManager : public Singleton<StageManager> {
 public:
  StageManager();
  ~StageManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<StageStartSystem> StageStartSys;  // the one way from stage to stage
  std::unique_ptr<StageMainStageBossPlaySystem> MainStageBossPlaySys;
  std::unique_ptr<StageNewBattleTimerSystem> NewBattleTimerSys;  // the time that a battle has
};

}  // namespace Tovalen

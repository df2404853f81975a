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

class StageManager : public Singleton<StageManager> {
 public:
  StageManager();
  ~StageManager() override;

  void OnInit();

  std::unique_ptr<StageStartSystem> StageStartSys;  // the one way from stage to stage
  std::unique_ptr<StageMainStageBossPlaySystem> MainStageBossPlaySys;
  std::unique_ptr<StageNewBattleTimerSystem> NewBattleTimerSys;  // the time that a battle has
};

}  // namespace Tovalen

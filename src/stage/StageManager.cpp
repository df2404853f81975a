#include "stage/StageManager.h"

#include "stage/FieldMonsters.h"
#include "stage/MainStageBoss.h"
#include "stage/StageStart.h"
#include "stage/StageTimers.h"

namespace Tovalen {

StageManager::StageManager() = default;
StageManager::~StageManager() = default;

void StageManager::OnInit() {
  StageStartSys = std::make_unique<StageStartSystem>();
  MainStageBossPlaySys = std::make_unique<StageMainStageBossPlaySystem>();
  SubTimerCountDownSys = std::make_unique<StageSubTimerCountDownSystem>();
  ObjectEntityCircleCleanerSys = std::make_unique<StageObjectEntityCircleCleanerSystem>();
  NewBattleTimerSys = std::make_unique<StageNewBattleTimerSystem>();
  IsDone = true;
}

}  // namespace Tovalen

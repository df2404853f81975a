#include "stage/StageManager.h"

#include "stage/MainStageBoss.h"
#include "stage/StageStart.h"
#include "stage/StageTimers.h"

namespace Tovalen {

StageManager::StageManager() = default;
StageManager::~StageManager() = default;

void StageManager::OnInit() {
  StageStartSys = std::make_unique<StageStartSystem>();
  MainStageBossPlaySys = std::make_unique<StageMainStageBossPlaySystem>();
  NewBattleTimerSys = std::make_unique<StageNewBattleTimerSystem>();
}

}  // namespace Tovalen

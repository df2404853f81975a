#include "stat/StatManager.h"

#include "common/words/StatInfo.h"
#include "stat/StatBattleData.h"
#include "stat/StatBattlePower.h"
#include "stat/StatSources.h"

namespace Tovalen {

StatManager::StatManager() = default;
StatManager::~StatManager() = default;

void StatManager::OnInit() {
  InfoSys = std::make_unique<StatInfoSystem>();
  UnitSys = std::make_unique<StatUnitSystem>();
  MonsterDefaultToDicSys = std::make_unique<StatMonsterDefaultToDicSystem>();
  StatDicRecordSys = std::make_unique<StatStatDicRecordSystem>();
  BattleDataSys = std::make_unique<StatBattleDataSystem>();
  BattlePowerSys = std::make_unique<StatBattlePowerSystem>();
  StatNameSys = std::make_unique<StatNameSystem>();
  SourceSys = std::make_unique<StatSourceSystem>();
  IsDone = true;
}

}  // namespace Tovalen

// What makes a fighter strong: its stats, and what the fight makes of them.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

// Systems without state are called by name:
//   common/words/StatInfo.h
//     StatInfoSystem: rows of the stat table
//     StatNameSystem
//     StatUnitSystem: how a value is written
//   stat/StatBattleData.h
//     StatBattleDataSystem: from stats to battle data
//     StatMonsterDefaultToDicSystem: the stats of monsters
//     StatStatDicRecordSystem: sums of stats
//   stat/StatBattlePower.h
//     StatBattlePowerSystem: the one number of a player's strength
//   stat/StatSources.h
//     StatSourceSystem: where the player's stats come from
class StatManager : public Singleton<StatManager> {
 public:
  void OnInit();
  bool IsDone = false;
};

}  // namespace Tovalen

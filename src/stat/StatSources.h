// Where the player's stats come from: equipment, abilities, the class and so on.
#pragma once

#include "data/records/BattleRecords.h"

namespace Tovalen {

// Each source fills its own entry of the player's stat dictionary from the saved game and the tables. Who changes what
// a source rests on rebuilds its entry and asks for new battle data (UpdateManager, BattleDataUpdateSys).
struct StatSourceSystem {
  static void OnRebuild(StatDic& player, StatDicEnum entry);
  static void OnRebuildAll(StatDic& player);  // when play begins
};

}  // namespace Tovalen

// Where the player's stats come from: equipment, abilities, the class and so on.
#pragma once

#include "data/records/BattleRecords.h"

namespace Tovalen {

// Each source fills its own entry of the stat dictionary from the saved game and the tables. They are all filled anew
// with each new battle data: who makes the player stronger only asks for that (UpdateManager, BattleDataUpdateSys).
struct StatSourceSystem {
  static void OnRebuild(StatDic& player);
};

}  // namespace Tovalen

// How fast the player kills in the main world, by which the time away is paid.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

// Counts kills by the minute and keeps the best count of each stage level.
class MonsterMainStageKillSystem {
 public:
  void OnStartKillCount();  // the main world starts
  static void OnPlusKillCount();
  static void OnSetAverageKillCountToStop();

  static void CheckBigAverageCount(int killsAMinute);
  static int GetBestMinute(int playStageLevel);
  static int GetAverageKillCount(int playStageLevel);  // what the time away is paid by: neither too little nor too much
  static void OnCleanupStageAverageKillCountDic();  // keeps the highest levels

 private:
  Routine CountMinutes();

  Routine idleCheckHandle;
};

}  // namespace Tovalen

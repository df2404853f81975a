// The state of the battle that is fought: whether it runs, what ends it, its waves and kills. It lies in
// StageContainer, where the screens read it.
#pragma once

#include "engine/Action.h"

namespace Tovalen {

struct StageBattleStartSystem {
  static void OnBattleStart();
  static void OnBattleStop();
};

// What may end a battle. Each has one listener, which goes with the battle.
struct StageSettingSystem {
  static void OnSetVictoryAction(const Action& action);
  static void OnSetFailAction(const Action& action);  // takes it off: the death of the player's fighter runs it instead
  static void OnSetTimeOutAction(const Action& action);
  static void OnSetExitAction(const Action& action);
  static void OnClearEvents();  // the death of the player's fighter and the kill goal, too

  static void OnSetRound(int round);
};

struct StagePhaseSystem {
  static void OnZeroPhase();
  static void OnPlusPhase();
  static int GetCurrentPhase();

  // Dungeons count their own.
  static void OnZeroDungeonPhase();
  static void OnPlusDungeonPhase();
  static int GetCurrentDungeonPhase();
};

struct StageBattleKillCountSystem {
  static void OnStartKillCount(int killCount, const Action& actionEvent);
  static void OnUpdateKillCount();  // the goal is told again with each kill beyond it

  // For battles that only show their kills.
  static void OnSetGaolKillCount(int totalKillCount);
  static void OnSetCurrentKillCount(int killCount);
};

struct StageContainerCheckSystem {
  static bool IsSpawnMonsterCountToZero();
  static bool IsPhaseOver(int phase);
  static bool IsMainStagePhaseFullCleared(int stageLevel);
};

struct StageContainerRecordSystem {
  static void OnPlusSpawnMonsterCount(int count);
  static void OnSetPhase(int phase);
  static void OnSetPhaseFullClear(int stageLevel);
};

}  // namespace Tovalen

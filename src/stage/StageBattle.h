// The state of the battle that is fought: whether it runs, what ends it, and its kills. It lies in StageContainer,
// where the screens read it.
#pragma once

#include "engine/Action.h"

namespace Tovalen {

// Nothing fights while the battle is off.
struct StageBattleStartSystem {
  static void OnBattleStart();
  static void OnBattleStop();
};

// What may end a battle. Each has one listener, which goes with the battle.
struct StageSettingSystem {
  static void OnSetTimeOutAction(const Action& action);
  static void OnSetExitAction(const Action& action);
  static void OnClearEvents();  // the death of the player's fighter and the kill goal, too

  static void OnSetRound(int round);
};

// A battle that is won by so many kills.
struct StageBattleKillCountSystem {
  static void OnStartKillCount(int killCount, const Action& actionEvent);
  static void OnUpdateKillCount();  // the goal is told again with each kill beyond it

  // For battles that only show their kills.
  static void OnSetGaolKillCount(int totalKillCount);
  static void OnSetCurrentKillCount(int killCount);
};

}  // namespace Tovalen

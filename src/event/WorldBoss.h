// The world boss: each month another one, whom all players fight. It never falls; the best result of the season stands on the
// board. What it has in common with the arena is in Contest.h.
#pragma once

#include "event/Contest.h"

namespace Tovalen {

struct EventWorldBossInfo;

extern const Contest WorldBossContest;

struct EventWorldBossInfoSystem {
  static const EventWorldBossInfo* GetWorldBossInfoOrNull();  // of the season that runs
};

struct EventWorldBossRecordSystem {
  static double GetBestDamage();  // of the season that runs
  static double GetSeasonDamage();  // of all its battles
  static double GetScore() { return WorldBossContest.HasFought() ? GetBestDamage() : -1; }  // for the board
  static Action OnBattleEnd(const std::string& season, double damage);  // what it returns is seen at home
};

// Once there is a result to be proud of, the battle may be left out: only the gift and the step of the pass.
struct EventWorldBossRewardSystem {
  static bool IsQuickPossible() {
    return WorldBossContest.CanFight() && EventWorldBossRecordSystem::GetBestDamage() > 0;
  }
  static bool OnQuickChallenge();  // or tells why not
};

struct StageWorldBossPlaySystem {
  static void OnEnter();  // or tells why not
  static Routine Play(std::string season);  // the battle
};

}  // namespace Tovalen

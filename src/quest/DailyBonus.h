// What a day pays besides its quests: steps of the points that each of them gives, and rewards for films at the end.
#pragma once

#include "progress/Claim.h"

namespace Tovalen {

extern const ClaimTrack DailyBonuses;

// Each reward can be had once a day, in an order of chance.
struct QuestDailyAdSystem {
  static bool IsOffered();  // all quests of the day are claimed, and a reward is left
  static bool IsClaimed(int index);
  static void OnDailyAdRewardClaim();  // after the film; who needs none gets all of the day at once
};

}  // namespace Tovalen

// The patient plant: its fruits ripen by themselves, each some days after the player first saw it in that month. On its first
// thirty days there is a small gift besides.
#pragma once

#include "progress/Claim.h"

namespace Tovalen {

// Both are empty while the event doesn't run.
extern const ClaimTrack MaturingPotFruits;  // as they ripen; counts and goals are seconds
extern const ClaimTrack MaturingPotGifts;  // the one of today; none once its days are over

struct EventMaturingPotCheckSystem {
  static bool IsMainIconVisible();  // it runs, and something is left for the player
  static bool IsPlayerMaturingPotFinished();
  static bool IsDailyRewardFullyClaimable() { return Claim::IsPossibleEvenOne(MaturingPotGifts); }
  static bool IsMaturingPotReddotVisible();
};

struct EventMaturingPotStartSystem {
  static void OnStartCheckAndProcess();  // from now on it grows
  static void OnSendLeftBehind();
};

}  // namespace Tovalen

// The giant boss never falls: what counts is the damage that is dealt in time. The best result of the month reaches steps,
// each a thousand times the one before, and each step pays once. A new month begins at nothing and pays for the last one.
#pragma once

#include "data/records/ItemRecords.h"
#include "engine/loop/Routine.h"
#include "progress/Claim.h"

namespace Tovalen {

struct GeneralBossInfoSystem {
  static ItemInventoryData GetRewardItemData(int stepLevel);
  static std::vector<ItemInventoryData> GetMonthlyRewardItemListForClaim();
};

extern const ClaimTrack GeneralBossSteps;

struct GeneralBossCheckSystem {
  static bool IsRemainReward() { return Claim::IsPossibleEvenOne(GeneralBossSteps); }
  static bool IsMonthlyRewardClaimable();
  static bool IsAnythingClaimable() { return IsRemainReward() || IsMonthlyRewardClaimable(); }
};

struct GeneralBossRecordSystem {
  static double GetScore();  // for the board, which begins anew each month; below 0: it stands on the last one
  static double GetNextGoalDamage();
  static void OnBattleEnd(double damage);
  static void OnMonthlyReset();  // does nothing twice in a month

  static bool OnRewardClaimProcess() { return Claim::RunAll(GeneralBossSteps); }
  static bool OnMonthlyRewardClaimProcess();
};

struct StageGeneralBossPlaySystem {
  static void OnEnter();
  static Routine Play(std::string key);  // the battle
};

}  // namespace Tovalen

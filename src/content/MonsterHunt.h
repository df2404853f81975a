// The hunt. Its bosses come in tiers, and each win pays hunt cores; cores teach techniques; and all that falls in the main
// world counts for the rewards of the week.
#pragma once

#include "data/records/ItemRecords.h"
#include "engine/loop/Routine.h"
#include "progress/Claim.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct MonsterHuntBossInfoRowData;
struct StatData;

struct MonsterHuntKillRecordSystem {
  static void OnInit();  // hears of kills in the main world
  static void OnMonsterKilled();
  static void OnMonsterKilledBatch(int64_t killCount);  // of the time away: they don't count for the week
};

// --- The rewards of the week ---

struct MonsterHuntPassInfoSystem {
  static int GetCurrentPassWeekDay();  // Monday is 1
  static double GetPassWeeklyRemainTimeSeconds();
};

extern const ClaimTrack MonsterHuntPass;

struct MonsterHuntPassCheckSystem {
  static bool IsAnyClaimable();
};

struct MonsterHuntPassRecordSystem {
  static void OnEnsureWeeklyPassReset();  // each Monday
  static bool OnClaimAllPass() {
    return MonsterHuntPassCheckSystem::IsAnyClaimable() && Claim::RunAll(MonsterHuntPass);
  }
};

// --- The bosses ---

struct MonsterHuntBossInfoSystem {
  static const MonsterHuntBossInfoRowData* GetTierInfo(int level);
  static const MonsterHuntBossInfoRowData& GetCurrentChallengeTier();  // the next one, or the last again
  static std::vector<ItemInventoryData> GetRewardItemList(const MonsterHuntBossInfoRowData& tier);
  static int64_t GetFreeVisits();  // left today
  static int64_t GetTicketAmount();
};

struct MonsterHuntBossCheckSystem {
  static bool CanChallenge();  // a free visit or a ticket is left
  static bool CanQuick();  // and a tier was won
};

struct MonsterHuntBossRecordSystem {
  static bool OnQuick();  // the reward of the highest tier that was won, without a battle
};

struct StageMonsterHuntBossPlaySystem {
  static void OnEnter();
  static Routine Play(std::string key);  // the battle
};

// --- The techniques ---

struct MonsterHuntTechInfoSystem {
  static void AddStats(StatData& stats);
};

struct MonsterHuntTechCheckSystem {
  static bool IsOpenTech(std::string_view techKey);
  static bool IsAnyPossibleUpgrade();
};

extern const UpgradeTrack MonsterHuntTechUpgrade;

}  // namespace Tovalen

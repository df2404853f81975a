// The monthly dungeon: a quilt of 25 patches, a new one each time the last is complete. Opening one takes a free visit or a
// ticket; it pays at once, raises the rites, and counts for the rewards of the month.
#pragma once

#include "data/records/ItemRecords.h"
#include "engine/DateTime.h"
#include "progress/Claim.h"

namespace Tovalen {

struct MonthlyDungeonPlayData;
struct MonthlyDungeonTileInfo;

// Patches that hold the same, and how many of them are open.
struct QuiltGift {
  const MonthlyDungeonTileInfo* Patch = nullptr;
  int Opened = 0, All = 0;
};

struct MonthlyDungeonInfoSystem {
  static std::string GetCurrentMonthlyDungeonKey();  // blank: none is open
  static DateTime GetNextStart();  // of the next one; not set: none is planned
  static double GetRemainingSecondsUntilEnd();
  static int GetFreePlayCount();  // left today
  static int64_t GetTicketItemAmount();
  static std::vector<std::string> GetBoard();  // the patches, in the order in which they lie
  static std::vector<QuiltGift> GetGifts();  // what the board holds, in the order of the table
};

extern const ClaimTrack MonthlyDungeonMilestones;  // of the month's visits

struct MonthlyDungeonCheckSystem {
  static bool IsTileCleared(std::string_view tileKey);
  static bool CanConsumePlayCost();
  static bool HasAnyClaimableMilestone();
};

struct MonthlyDungeonRecordSystem {
  static MonthlyDungeonPlayData& GetCurrentPlayData();  // between two months an empty one
  static MonthlyDungeonPlayData& GetOrCreatePlayData(std::string_view dungeonKey);
  static bool OnClaimTileReward(std::string_view tileKey);
  static bool OnClaimAllMilestone() { return Claim::RunAll(MonthlyDungeonMilestones); }
  static void OnSendLeftBehind();  // milestones of months that are over, by letter
};

}  // namespace Tovalen

// Dungeon Rounds: who clears many dungeons in a week is paid for it. Each week counts for itself, and what it pays has to be
// claimed before it ends.
#pragma once

#include "progress/Claim.h"

namespace Tovalen {

extern const ClaimTrack DungeonMilestones;  // of this week; none while the event doesn't run

struct DungeonMilestoneInfoSystem {
  static std::string GetCurrentWeekKeyOrNull();  // empty while the event doesn't run
  static int GetWeeklyPlayCount();
};

struct DungeonMilestoneRecordSystem {
  static void OnAddWeeklyPlayCount(int count);  // dungeons that were won or swept
};

}  // namespace Tovalen

// The gifts of a season: seven days, one a day, whenever the player comes.
#pragma once

#include "progress/Claim.h"

namespace Tovalen {

extern const ClaimTrack AttendanceSevenDays;  // of the season that runs

struct EventAttendanceSevenDaySystem {
  static std::string GetCurrentEventKey();  // empty when none runs
  static bool IsRemainTodayClaimReward() { return Claim::IsPossibleEvenOne(AttendanceSevenDays); }
  static bool IsAllClearClaim();  // also when none runs
  static bool OnTodayClaim() { return Claim::RunAll(AttendanceSevenDays); }
};

}  // namespace Tovalen

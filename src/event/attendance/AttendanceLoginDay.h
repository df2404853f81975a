// Gifts for the first days of a new player: one for each day since the first start. They wait until they are claimed.
#pragma once

#include "progress/Claim.h"

namespace Tovalen {

extern const ClaimTrack AttendanceLoginDays;

struct AttendanceLoginDayRecordSystem {
  static int GetCurrentDayCount();
  static int GetLastClaimDayCount();
  static bool OnClaimProcess() { return Claim::RunAll(AttendanceLoginDays); }
};

struct AttendanceLoginDayCheckSystem {
  static bool IsPossibleClaimRewardEvenOne() { return Claim::IsPossibleEvenOne(AttendanceLoginDays); }
  static bool IsEventAllClear();
  static bool IsShown();  // as long as the event runs and something is left of it
};

struct AttendanceLoginDayStartSystem {
  static void OnCheckFirstUserThenSet();
};

}  // namespace Tovalen

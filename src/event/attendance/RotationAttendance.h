// The calendar of everyday play: once a day the next gift. It only moves when one is taken, and begins anew after the last.
#pragma once

#include "data/enums/EventEnums.h"
#include "event/EventSchedule.h"
#include "progress/Claim.h"

namespace Tovalen {

extern const ClaimTrack RotationAttendanceDays;

struct RotationAttendanceCheckSystem {
  static bool IsPlayingEvent() { return EventCheckSystem::IsPlayingEvent(EventEnum::Rotation_Attendance); }
  static bool IsPossibleClaimTodayReward();
};

struct RotationAttendanceClaimSystem {
  static int GetLastClaimDay();
  static bool OnGetTodayRewardClaimProgress() { return Claim::RunAll(RotationAttendanceDays); }
};

struct RotationAttendanceNewDaySystem {
  static void OnCheckNewDay();  // begins anew once all are taken
};

}  // namespace Tovalen

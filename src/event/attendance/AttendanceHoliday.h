// Gifts of a holiday: one for each day since the player was first seen in it. Days that have passed can be claimed as long as
// it lasts, all of them at once.
#pragma once

#include "progress/Claim.h"

namespace Tovalen {

struct AttendanceHolidayProgressData;

struct AttendanceHolidayInfoSystem {
  static std::string GetCurrentPlayEventKeyOrNull();  // empty when there is no holiday
};

extern const ClaimTrack AttendanceHolidayDays;  // of the one that runs

struct AttendanceHolidayCheckSystem {
  static bool IsPlayEvent() { return !AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull().empty(); }
  static int GetCurrentDayNumber(std::string_view eventKey);
  static bool IsEventAllClear();  // also without a holiday
  static bool IsRemainTodayClaimReward() { return IsPlayEvent() && Claim::IsPossibleEvenOne(AttendanceHolidayDays); }
};

struct AttendanceHolidayRecordSystem {
  static AttendanceHolidayProgressData* GetProgressOrNull(std::string_view eventKey);
  static void OnRecordFirstLoginDate(std::string_view eventKey);
};

struct AttendanceHolidayStartSystem {
  static void OnCheckFirstUserOrPlayUser();
};

}  // namespace Tovalen

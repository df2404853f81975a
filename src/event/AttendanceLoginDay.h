// Gifts for the first days of a new player: one for each day since the first start. They wait until they are claimed.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

struct AttendanceLoginDayInfoSystem {
  static int GetMaxDayCount();
  static std::vector<ItemInventoryData> GetRemainRewardItemList();  // what can be claimed now
};

struct AttendanceLoginDayRecordSystem {
  static int GetCurrentDayCount();
  static int GetLastClaimDayCount();
  static bool OnClaimProcess();
};

struct AttendanceLoginDayCheckSystem {
  static bool IsAlreadyClaimed(int checkDay) {
    return AttendanceLoginDayRecordSystem::GetLastClaimDayCount() >= checkDay;
  }
  static bool IsPossibleClaimed(int checkDay) {
    return AttendanceLoginDayRecordSystem::GetCurrentDayCount() >= checkDay;
  }
  static bool IsPossibleClaimRewardEvenOne() {
    return !AttendanceLoginDayInfoSystem::GetRemainRewardItemList().empty();
  }
  static bool IsEventAllClear() { return IsAlreadyClaimed(AttendanceLoginDayInfoSystem::GetMaxDayCount()); }
  static bool IsShown();  // as long as the event runs and something is left of it
};

struct AttendanceLoginDayStartSystem {
  static void OnCheckFirstUserThenSet();
};

}  // namespace Tovalen

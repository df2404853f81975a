// The calendar of everyday play: once a day the next gift. It only moves when one is taken, and begins anew after the last.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

struct RotationAttendanceCheckSystem {
  static bool IsPlayingEvent();
  static bool IsPossibleClaimTodayReward();
};

struct RotationAttendanceClaimSystem {
  static int GetLastClaimDay();
  static std::vector<ItemInventoryData> GetDayRewardList(int day);  // empty, and told to the log, when there are none
  static bool OnGetTodayRewardClaimProgress();
};

struct RotationAttendanceNewDaySystem {
  static void OnCheckNewDay();  // begins anew once all are taken
};

}  // namespace Tovalen

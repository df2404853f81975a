// The gifts of a season: seven days, one a day, whenever the player comes.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

struct EventSevenDayAttendanceRowData;

struct EventAttendanceSevenDaySystem {
  static std::string GetCurrentEventKey();  // empty when none runs
  static bool IsPlayingEvent() { return !GetCurrentEventKey().empty(); }
  static std::vector<EventSevenDayAttendanceRowData> GetEventDataSortList(std::string_view eventKey);
  static int GetClaimedCount(std::string_view eventKey);
  static bool IsCurrentDay(std::string_view eventKey, int day);  // it is the day that today's claim pays
  static bool IsRemainTodayClaimReward();
  static bool IsAllClearClaim();  // also when none runs
  static std::vector<ItemInventoryData> GetTodayRewardItemList();
  static bool OnTodayClaim();
};

}  // namespace Tovalen

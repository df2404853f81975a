// Gifts of a holiday: one for each day since the player was first seen in it. Days that have passed can be claimed as long as
// it lasts, all of them at once.
#pragma once

namespace Tovalen {

struct AttendanceHolidayProgressData;
struct AttendanceHolidayRowData;
struct EventInfo;
struct ItemInventoryData;

struct AttendanceHolidayInfoSystem {
  static std::string GetCurrentPlayEventKeyOrNull();  // empty when there is no holiday
  static const EventInfo* GetCurrentPlayEventInfoOrDefault();
  static int GetMaxDay();
  static const AttendanceHolidayRowData* GetDayInfoOrNull(int dayKey);
  static std::vector<ItemInventoryData> GetDayRewardItemList(int day);
};

struct AttendanceHolidayCheckSystem {
  static bool IsPlayEvent() { return !AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull().empty(); }
  static int GetCurrentDayNumber(std::string_view eventKey);
  static bool IsClaimed(std::string_view eventKey, int day);
  static bool IsCurrentDay(std::string_view eventKey, int day);  // it can be claimed now
  static bool IsEventAllClear();  // also without a holiday
  static bool IsRemainTodayClaimReward();
};

struct AttendanceHolidayRecordSystem {
  static const AttendanceHolidayProgressData* GetProgressOrNull(std::string_view eventKey);
  static void OnRecordFirstLoginDate(std::string_view eventKey);
  static void OnClaimDay(std::string_view eventKey, int day);
};

struct AttendanceHolidayClaimSystem {
  static std::vector<int> GetAllClaimableDays(std::string_view eventKey);
  static int OnAllClaimProcess(std::string_view eventKey);  // how many days were claimed
};

struct AttendanceHolidayStartSystem {
  static void OnCheckFirstUserOrPlayUser();
};

}  // namespace Tovalen

// A calendar for each week: seven days, a reward for everybody and one for those who bought the week's pass. Days that have
// passed can be claimed until the week ends; each week has its own progress.
#pragma once

namespace Tovalen {

struct AttendanceDailyClaimDayData;
struct AttendanceDailyRowData;
struct AttendanceDailyWeekInfoData;

struct AttendanceDailyInfoSystem {
  static bool IsEventPlaying();
  static std::string GetCurrentWeekKeyOrNull();  // empty when no week holds this moment
  static const AttendanceDailyWeekInfoData* GetWeekInfo(std::string_view weekKey);
  static const std::vector<AttendanceDailyRowData>& GetRewardDataList(std::string_view weekKey);
  static int GetAvailableDayCount(std::string_view weekKey);  // 1 to 7; 0 without such a week
  static std::string GetPassShopKeyOrNull(std::string_view weekKey);
};

struct AttendanceDailyCheckSystem {
  static bool HasAnyClaimableReward(std::string_view weekKey);
  static bool IsClaimableFreeReward(std::string_view weekKey, int day);
  static bool IsClaimablePassReward(std::string_view weekKey, int day);
  static bool IsFreeClaimed(std::string_view weekKey, int day);
  static bool IsPassClaimed(std::string_view weekKey, int day);
  static bool HasPass(std::string_view weekKey);
};

struct AttendanceDailyRecordSystem {
  static const AttendanceDailyClaimDayData* GetClaimDayDataOrNull(std::string_view weekKey, int day);
  static void OnClaimAll(std::string_view weekKey);
  static void OnSetClaimRecord(std::string_view weekKey, int day, bool isFreeClaim, bool isPassClaim);
  static void OnPassPurchased(std::string_view weekKey);
};

}  // namespace Tovalen

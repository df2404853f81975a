// A calendar for each week: seven days, a reward for everybody and one for those who bought the week's pass. Days that have
// passed can be claimed until the week ends; each week has its own progress.
#pragma once

#include "progress/Claim.h"

namespace Tovalen {

struct AttendanceDailyRowData;
struct AttendanceDailyWeekInfoData;

struct AttendanceDailyInfoSystem {
  static std::string GetCurrentWeekKeyOrNull();  // empty when no week holds this moment
  static const AttendanceDailyWeekInfoData* GetWeekInfo(std::string_view weekKey);
  static const std::vector<AttendanceDailyRowData>& GetRewardDataList(std::string_view weekKey);
  static int GetAvailableDayCount(std::string_view weekKey);  // 1 to 7; 0 without such a week
  static std::string GetPassShopKeyOrNull(std::string_view weekKey);
};

struct AttendanceDailyCheckSystem {
  static ClaimTrack Claims(std::string_view weekKey);  // first for everybody, then for the pass
  static bool HasAnyClaimableReward(std::string_view weekKey) { return Claim::IsPossibleEvenOne(Claims(weekKey)); }
  static bool HasPass(std::string_view weekKey);
};

struct AttendanceDailyRecordSystem {
  static bool OnClaimAll(std::string_view weekKey) {
    return Claim::RunAll(AttendanceDailyCheckSystem::Claims(weekKey));
  }
  static void OnInit();  // hears of purchases
  static void OnPurchaseButton(std::string_view weekKey, const Action& whenBought);
  // A pass that pays no longer when it arrives, or comes without its week, counts for the first week without a pass,
  // too.
  static void OnPassPurchased(std::string_view weekKey);
  static void OnSendLeftBehind();  // what the passes of weeks that are over had paid for, by letter
};

}  // namespace Tovalen

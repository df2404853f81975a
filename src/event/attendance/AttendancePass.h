// A pass that pays for each day on which somebody plays: free rewards, and more for who bought it. Days without play are left
// out, not lost.
#pragma once

#include "progress/Claim.h"

namespace Tovalen {

struct ShopAttendancePassInfo;

struct AttendancePassInfoSystem {
  static std::string GetCurrentAttendancePassShopKey();  // blank: none is sold
  static int GetMaxDay(std::string_view shopKey);
  static bool IsSpecial(std::string_view day);  // of the current one
};

struct AttendancePassCheckSystem {
  static ClaimTrack Claims(std::string_view shopKey);  // free, then for who bought it
  static bool IsPlayEvent() { return !AttendancePassInfoSystem::GetCurrentAttendancePassShopKey().empty(); }
  static bool HasAnyClaimableReward();  // of the current one
  static bool IsMainIconVisible();  // until a week after the last free reward, and while something waits
};

struct AttendancePassRecordSystem {
  static void OnSetNewDayAttendance();  // counts today, once
  static bool OnClaimDay(std::string_view day);  // both rewards
  static bool OnClaimAll();
};

}  // namespace Tovalen

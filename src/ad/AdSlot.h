// What the player can have for an advertisement: so often a day, with a pause after each.
#pragma once

#include "common/GetDateTime.h"

namespace Tovalen {

struct AdSlot {
  int UsedToday = 0, DailyLimit = 0;
  DateTime Last;  // not set: not today
  double PauseSeconds = 0;

  bool IsDayOver() const { return UsedToday >= DailyLimit; }
  double GetWaitSeconds() const {  // 0: the pause is over
    if (!Last.IsSet()) return 0;
    return std::max(0.0, (Last.AddSeconds(PauseSeconds) - GetDateTime::GetServerTime()).TotalSeconds());
  }
  bool IsReady() const { return !IsDayOver() && GetWaitSeconds() <= 0; }
  std::string GetDailyLimitCountText() const {  // "2/3" are left
    return std::to_string(std::max(0, DailyLimit - UsedToday)) + "/" + std::to_string(DailyLimit);
  }
};

}  // namespace Tovalen

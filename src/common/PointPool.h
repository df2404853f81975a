// Points that come back with time: some with each interval, up to a most. What has passed of the next interval is kept,
// what comes while the pool is full is lost.
#pragma once

#include "common/GetDateTime.h"
#include "engine/data/Obscured.h"

namespace Tovalen {

struct PointPool {
  double Seconds = 0;  // of an interval
  int64_t Points = 1;
  int64_t Most = 0;

  // Adds the points that have come since the last charge, and returns how many intervals that took. Without a last
  // charge the first interval begins now.
  int64_t Charge(ObscuredLong& amount, DateTime& lastCharge) const {
    const DateTime now = GetDateTime::GetServerTime();
    amount = std::clamp<int64_t>(amount, 0, Most);  // whatever a save says
    if (!lastCharge.IsSet()) lastCharge = now;
    const double passed = (now - lastCharge).TotalSeconds();
    if (Seconds <= 0 || passed < Seconds) return 0;
    const auto intervals = static_cast<int64_t>(passed / Seconds);
    lastCharge = lastCharge.AddSeconds(static_cast<double>(intervals) * Seconds);
    Add(amount, intervals * Points);
    return intervals;
  }

  void Add(ObscuredLong& amount, int64_t points) const {
    if (amount < Most) amount = std::min(amount + points, Most);
  }

  double GetRemainSeconds(int64_t amount, DateTime lastCharge) const {  // 0: full
    if (amount >= Most) return 0;
    return std::max(0.0, Seconds - (GetDateTime::GetServerTime() - lastCharge).TotalSeconds());
  }
};

}  // namespace Tovalen

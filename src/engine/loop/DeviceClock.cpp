#include "engine/loop/DeviceClock.h"

#include <chrono>

#include "engine/Number.h"
#include "engine/loop/FrameTime.h"

namespace Tovalen {

namespace {
DateTime SystemNow() {
  const auto sinceUnix = std::chrono::system_clock::now().time_since_epoch();
  const int64_t ticks =
      std::chrono::duration_cast<std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>>(sinceUnix).count();
  return DateTime::FromUnixSeconds(0) + TimeSpan{ticks};
}
}  // namespace

DeviceClock& DeviceClock::Get() {
  static DeviceClock clock;
  return clock;
}

DateTime DeviceClock::UtcNow() const {
  const DateTime now = isVirtual ? start.AddSeconds(Time.Real - startReal) : SystemNow();
  return now + shift;
}

void DeviceClock::UseVirtual(DateTime newStart) {
  isVirtual = true;
  start = newStart;
  startReal = Time.Real;
  shift = {};
}

void DeviceClock::Shift(TimeSpan by) {
  shift.Ticks = SaturatingAdd(shift.Ticks, by.Ticks);
}

void DeviceClock::FollowSystem() {
  *this = {};
}

}  // namespace Tovalen

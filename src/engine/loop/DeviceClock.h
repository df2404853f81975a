// The date and time of the device.
#pragma once

#include "engine/DateTime.h"

namespace Tovalen {

// Follows the system's clock, or stands in for it: then it only moves with the frames and when it is told to, so that a
// day passes in minutes and two runs are the same.
class DeviceClock {
 public:
  static DeviceClock& Get();

  DateTime UtcNow() const;
  bool IsVirtual() const { return isVirtual; }

  void UseVirtual(DateTime start);

  // Moves the date on, or back: as if somebody had changed it.
  void Shift(TimeSpan by);
  void FollowSystem();

 private:
  bool isVirtual = false;
  DateTime start;
  double startReal = 0;  // of the frame clock
  TimeSpan shift;
};

}  // namespace Tovalen

// Whoever climbs for minutes sees nothing but one boss after the other, while what the day brings waits elsewhere. So now and
// then the guide calls him off the ladder for a while.
#pragma once

namespace Tovalen {

class ClimbPause {
 public:
  void OnTime();  // asked again and again
  bool IsDue() const;

 private:
  double noted = 0, climbed = 0, rested = 0, fought = 0;  // real time
};

}  // namespace Tovalen

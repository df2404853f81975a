#include "guide/ClimbPause.h"

#include "engine/loop/FrameTime.h"
#include "stage/StageMode.h"

namespace Tovalen {

namespace {
constexpr double LongClimb = 150;  // seconds
}  // namespace

// Who would rather go on than leave at the beginning of one of the next fights is asked again after as long a climb. One fight
// elsewhere is enough, so that there is another one for the next pause.
void ClimbPause::OnTime() {
  constexpr double pauseSeconds = 60, fightSeconds = 10, askSeconds = 100;
  const double passed = Time.Real - std::exchange(noted, Time.Real);
  const bool isClimbing = PlayedMode().IsStageLadder;
  const bool isOver =
      isClimbing ? rested > 0 || climbed >= LongClimb + askSeconds : rested >= pauseSeconds || fought >= fightSeconds;
  if (isOver) climbed = rested = fought = 0;
  if (isClimbing) {
    climbed += passed;
  } else if (IsDue()) {
    rested += passed;
    if (PlayedMode().IsOfPlace()) fought += passed;
  }
}

bool ClimbPause::IsDue() const {
  return climbed >= LongClimb;
}

}  // namespace Tovalen

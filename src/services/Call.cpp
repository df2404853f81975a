#include "services/Call.h"

#include "engine/loop/FrameTime.h"

namespace Tovalen {

double DeadlineIn(double seconds) {
  return Time.Real + seconds;
}

bool EndInTime(Outcome& outcome, double deadline) {
  if (outcome.End != CallEnd::None) return true;
  if (Time.Real < deadline) return false;
  outcome.End = CallEnd::TimedOut;
  outcome.Error = {ServiceError::ConnectionError, "ConnectionError", "no answer in time",
                   "ConnectionError (2): no answer in time"};
  return true;
}

}  // namespace Tovalen

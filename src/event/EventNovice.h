// First steps: goals for a new player, a list for each thing that grows. They wait until all are claimed.
#pragma once

#include "data/enums/EventEnums.h"
#include "progress/Claim.h"

namespace Tovalen {

struct EventNoviceCheckSystem {
  static ClaimTrack Goals(std::string_view noviceKey);
  static double GetCurrentCount(EventNoviceConditionEnum type);  // what the goals are compared with
  static bool IsEventAllClear();  // also when there are none
};

}  // namespace Tovalen

// What features note down of things that run later.
#pragma once

#include "engine/Action.h"
#include "engine/DateTime.h"

namespace Tovalen {

// Something that is due at a time of the server's clock.
struct TimeScheduleData {
  DateTime CheckDateTime;
  Action PlayAction;
  std::string ScheduleKey;
};

}  // namespace Tovalen

// What features note down of things that run later.
#pragma once

#include "engine/Action.h"
#include "engine/DateTime.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// Something that is due at a time of the server's clock.
struct TimeScheduleData {
  DateTime CheckDateTime;
  Action PlayAction;
  std::string ScheduleKey;
};

// A running routine that is found again by a key.
struct CoroutineHandleRowData {
  Routine Handle;
  std::string Key;
};

}  // namespace Tovalen

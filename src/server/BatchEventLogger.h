// Records that come often go to the servers together.
#pragma once

#include "engine/data/JsonValue.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

enum class PlayfabPlayerEventEnum : int32_t;

// Keeps records that come often for a while, and sends those of one name as one: fewer calls, and far less for the servers
// to keep. Of the first ten all fields are in it, with the number of the record behind their names.
class BatchEventLogger {
 public:
  using Writer = void (*)(PlayfabPlayerEventEnum event, const JsonValue& body);

  // The fields that all records share are made anew for each merged one.
  BatchEventLogger(Writer write, JsonValue (*makeCommonFields)()) : write(write), makeCommonFields(makeCommonFields) {}

  void AddEvent(PlayfabPlayerEventEnum event, const JsonValue& body);  // a purchase goes out at once
  void ForceSendAllPending();  // before the game may end

 private:
  struct PendingEvent {
    PlayfabPlayerEventEnum EventType;
    JsonValue Data;
    double Timestamp;  // game time
  };

  Routine SendEachMinute();
  void SendBatchEvents(const std::vector<PendingEvent>& events);
  JsonValue Merge(const std::vector<const PendingEvent*>& group) const;

  const Writer write;
  JsonValue (*const makeCommonFields)();
  std::vector<PendingEvent> pendingEvents;  // as they came
  Routine batchCoroutineHandle;
};

}  // namespace Tovalen

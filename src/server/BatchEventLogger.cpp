#include "server/BatchEventLogger.h"

#include "engine/loop/FrameTime.h"
#include "server/EventLog.h"

namespace Tovalen {

namespace {

constexpr double DEFAULT_BATCH_INTERVAL = 60;  // seconds; also the time between two rounds
constexpr size_t MostInOne = 10;  // of which the fields are kept

// At each round those go out that are this old.
double WaitOf(PlayfabPlayerEventEnum event) {
  return event == PlayfabPlayerEventEnum::Reward_Claim ? 300 : DEFAULT_BATCH_INTERVAL;
}

}  // namespace

void BatchEventLogger::AddEvent(PlayfabPlayerEventEnum event, const JsonValue& body) {
  if (event == PlayfabPlayerEventEnum::Purchase) return write(event, body);
  pendingEvents.push_back({event, body, Time.Game});
  if (!batchCoroutineHandle.IsRunning()) batchCoroutineHandle = SendEachMinute();
}

void BatchEventLogger::ForceSendAllPending() {
  SendBatchEvents(std::exchange(pendingEvents, {}));
}

Routine BatchEventLogger::SendEachMinute() {
  while (true) {
    co_await Seconds(DEFAULT_BATCH_INTERVAL);
    std::vector<PendingEvent> due, later;
    for (PendingEvent& event : pendingEvents) {
      const bool isDue = Time.Game - event.Timestamp >= WaitOf(event.EventType);
      (isDue ? due : later).push_back(std::move(event));
    }
    pendingEvents = std::move(later);
    SendBatchEvents(due);
  }
}

void BatchEventLogger::SendBatchEvents(const std::vector<PendingEvent>& events) {
  std::vector<std::vector<const PendingEvent*>> groups;  // in the order of their first
  for (const PendingEvent& event : events) {
    const auto isOfKind = [&](const auto& group) { return group.front()->EventType == event.EventType; };
    const auto group = std::ranges::find_if(groups, isOfKind);
    (group == groups.end() ? groups.emplace_back() : *group).push_back(&event);
  }
  for (const auto& group : groups) {
    write(group.front()->EventType, group.size() == 1 ? group.front()->Data : Merge(group));
  }
}

JsonValue BatchEventLogger::Merge(const std::vector<const PendingEvent*>& group) const {
  JsonValue merged = makeCommonFields();
  merged.GetOrAdd("BatchCount") = group.size();
  merged.GetOrAdd("TimeSpan") = group.back()->Timestamp - group.front()->Timestamp;
  for (size_t i = 0; i < std::min(group.size(), MostInOne); ++i) {
    for (const auto& [key, value] : group[i]->Data.Members()) {
      if (!merged.Members().Contains(key)) merged.GetOrAdd(key + "_" + std::to_string(i)) = value;
    }
  }
  return merged;
}

}  // namespace Tovalen

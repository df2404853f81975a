#include "event/EventSchedule.h"

#include "common/GetDateTime.h"
#include "data/tables/EventSTO.h"
#include "event/ui/EventPage.h"

namespace Tovalen {

namespace {

bool HasTab(std::string_view eventKey, const EventInfo* info) {
  return info && info->Is_Show_Inventory && EventInfoSystem::IsPlayingEventInfo(info) &&
         EventInfoSystem::GetPlayEventKeyOrNull(info->Event_Type) == eventKey && EventPage::Of(info->Event_Type);
}

bool IsAlwaysThere(const EventInfo& info) {
  constexpr int longestSeason = 6;  // months
  return info.End_Date_UTC_Time > info.Start_Date_UTC_Time.AddMonths(longestSeason);
}

}  // namespace

const EventInfo* EventInfoSystem::GetEventInfoByKey(std::string_view eventKey) {
  return EventSTO::GetInstance().InfoDic.Find(eventKey);
}

EventInfoSystem::Entry EventInfoSystem::GetEventInfoPair(EventEnum eventType) {
  const EventSTO& table = EventSTO::GetInstance();
  const std::vector<std::string>* events = table.EventsOfType.Find(NameOf(eventType));
  if (!events) return {};
  for (const std::string& key : *events) {
    const EventInfo& info = table.InfoDic.at(key);
    if (IsPlayingEventInfo(&info)) return {key, &info};
  }
  const std::string& first = events->front();
  return {first, &table.InfoDic.at(first)};
}

bool EventInfoSystem::IsPlayingEventInfo(const EventInfo* info) {
  const DateTime now = GetDateTime::GetServerTime();
  return info && info->Event_Type != EventEnum::None && info->Start_Date_UTC_Time <= now &&
         now <= info->End_Date_UTC_Time;
}

std::string EventInfoSystem::GetPlayEventKeyOrNull(EventEnum eventType) {
  const auto [key, info] = GetEventInfoPair(eventType);
  return IsPlayingEventInfo(info) ? key : "";
}

bool EventInfoSystem::IsInventoryContentAvailable(const EventInfo* info) {
  const EventPage::Entry* page = IsPlayingEventInfo(info) ? EventPage::Of(info->Event_Type) : nullptr;
  return page && !page->IsOver();
}

std::vector<EventInfoSystem::Entry> EventInfoSystem::GetPlayingInventoryEventList(std::string_view openEventKey) {
  std::vector<Entry> events;
  for (const auto& [key, info] : EventSTO::GetInstance().InfoDic) {
    if (HasTab(key, &info) && (key == openEventKey || IsInventoryContentAvailable(&info)))
      events.emplace_back(key, &info);
  }
  std::ranges::sort(events, {}, [](const Entry& event) { return std::pair(event.second->Tab_Sort_No, event.first); });
  return events;
}

bool EventInfoSystem::IsValidInventoryEventKey(std::string_view eventKey) {
  const EventInfo* info = GetEventInfoByKey(eventKey);
  return HasTab(eventKey, info) && IsInventoryContentAvailable(info);
}

bool EventInfoSystem::IsAnyInventoryEventPlaying() {
  return std::ranges::any_of(EventSTO::GetInstance().InfoDic, [](const auto& event) {
    return HasTab(event.Key, &event.Value) && IsInventoryContentAvailable(&event.Value);
  });
}

std::vector<EventInfoSystem::Entry> EventInfoSystem::GetUnfinishedEventList() {
  std::vector<Entry> events;
  for (const auto& [key, info] : EventSTO::GetInstance().InfoDic) {
    const bool isOver = info.End_Date_UTC_Time <= GetDateTime::GetServerTime();
    if (info.Event_Type != EventEnum::None && !isOver && !IsAlwaysThere(info)) events.emplace_back(key, &info);
  }
  std::ranges::sort(events, {},
                    [](const Entry& event) { return std::pair(event.second->Start_Date_UTC_Time, event.first); });
  return events;
}

}  // namespace Tovalen

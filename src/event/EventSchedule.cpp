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

}  // namespace

const EventInfo* EventInfoSystem::GetEventInfoByKey(std::string_view eventKey) {
  return EventSTO::GetInstance().InfoDic.Find(eventKey);
}

EventInfoSystem::Entry EventInfoSystem::GetEventInfoPair(EventEnum eventType) {
  Entry first;
  for (const auto& [key, info] : EventSTO::GetInstance().InfoDic) {
    if (info.Event_Type != eventType) continue;
    if (IsPlayingEventInfo(&info)) return {key, &info};
    if (!first.second) first = {key, &info};
  }
  return first;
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
  const EventPage* page = IsPlayingEventInfo(info) ? EventPage::Of(info->Event_Type) : nullptr;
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

}  // namespace Tovalen

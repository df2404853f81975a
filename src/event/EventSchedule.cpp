#include "event/EventSchedule.h"

#include "common/GetDateTime.h"
#include "data/tables/EventSTO.h"
#include "event/AttendanceDaily.h"
#include "event/AttendanceHoliday.h"

namespace Tovalen {

namespace {

std::vector<EventInfoSystem::Entry> Events(bool (*isListed)(const EventInfo*), auto sortedBy) {
  std::vector<EventInfoSystem::Entry> events;
  for (const auto& [key, info] : EventSTO::GetInstance().InfoDic) {
    if (isListed(&info)) events.emplace_back(key, &info);
  }
  std::ranges::sort(events, {}, [&](const EventInfoSystem::Entry& entry) {
    return std::pair(entry.second->*sortedBy, std::string_view(entry.first));
  });
  return events;
}

bool HasTab(const EventInfo* info) {
  return info && info->Is_Show_Inventory && EventInfoSystem::IsInventoryContentAvailable(info);
}

}  // namespace

const EventInfo* EventInfoSystem::GetEventInfoByKey(std::string_view eventKey) {
  return EventSTO::GetInstance().InfoDic.Find(eventKey);
}

EventInfoSystem::Entry EventInfoSystem::GetEventInfoPair(EventEnum eventType) {
  for (const auto& [key, info] : EventSTO::GetInstance().InfoDic) {
    if (info.Event_Type == eventType) return {key, &info};
  }
  return {};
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
  if (!IsPlayingEventInfo(info)) return false;
  if (info->Event_Type == EventEnum::Attendance_Holiday) return !AttendanceHolidayCheckSystem::IsEventAllClear();
  if (info->Event_Type == EventEnum::Attendance_Daily) {
    return !AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull().empty();
  }
  return true;
}

std::vector<EventInfoSystem::Entry> EventInfoSystem::GetPlayingInventoryEventList() {
  return Events(&HasTab, &EventInfo::Tab_Sort_No);
}

bool EventInfoSystem::IsValidInventoryEventKey(std::string_view eventKey) {
  return HasTab(GetEventInfoByKey(eventKey));
}

}  // namespace Tovalen

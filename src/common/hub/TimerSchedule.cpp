#include "common/hub/TimerSchedule.h"

#include "common/GetDataRealTime.h"

namespace Tovalen {

void TimerScheduleSystem::OnAddOrUpdateSchedule(std::string_view key, DateTime time, const Action& action) {
  std::vector<TimeScheduleData>& list = GetDataRealTime.TimeScheduleList;
  const auto known = std::ranges::find(list, key, &TimeScheduleData::ScheduleKey);
  if (known == list.end()) {
    list.push_back({time, action, std::string(key)});
  } else {
    known->CheckDateTime = time;
    known->PlayAction = action;
  }
}

void TimerScheduleSystem::OnRemoveSchedule(std::string_view key) {
  std::vector<TimeScheduleData>& list = GetDataRealTime.TimeScheduleList;
  const auto known = std::ranges::find(list, key, &TimeScheduleData::ScheduleKey);
  if (known != list.end()) list.erase(known);
}

void TimerScheduleSystem::OnCheckAndPlaySchedule() {
  std::vector<TimeScheduleData>& list = GetDataRealTime.TimeScheduleList;
  // No more than there are now, or an action that is always due again would never let go.
  for (size_t left = list.size(); left > 0 && !list.empty(); --left) {
    const auto next = std::ranges::min_element(list, {}, &TimeScheduleData::CheckDateTime);
    if (next->CheckDateTime > GetDataRealTime.ServerDateTime) return;
    const Action action = next->PlayAction;
    list.erase(next);
    action();
  }
}

}  // namespace Tovalen

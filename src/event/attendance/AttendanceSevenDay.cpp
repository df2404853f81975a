#include "event/attendance/AttendanceSevenDay.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"

namespace Tovalen {
namespace {

std::vector<std::string>& ClaimedDates() {
  return GetData::PlayerEventData().SevenDayClaimDic[EventAttendanceSevenDaySystem::GetCurrentEventKey()];
}

// With a clock that was set back, the last claim stands in the future: it counts until that day has come.
size_t GetCurrentDay() {
  const std::vector<std::string>& dates = ClaimedDates();
  const bool isTodayLeft = dates.empty() || dates.back() < GetDateTime::GetServerToday();
  return dates.size() + (isTodayLeft ? 1 : 0);
}

std::vector<ClaimStep> GetDays() {
  const std::string event = EventAttendanceSevenDaySystem::GetCurrentEventKey();
  const auto* rows = EventSTO::GetInstance().SevenDayAttendanceDic.Find(event);
  if (!rows) return {};
  const int today = static_cast<int>(GetCurrentDay());
  return ClaimStepsOf(*rows, [today](const EventSevenDayAttendanceRowData& row) {
    return ClaimStep(std::to_string(row.Day), today, row.Day, {row.Reward_Item_Pack_Key});
  });
}

}  // namespace

const ClaimTrack AttendanceSevenDays{
    .GetSteps = &GetDays,
    .Columns =
        {{.Marks = {.Has = [](std::string_view day) { return std::ssize(ClaimedDates()) >= ClaimMarks::NumberOf(day); },
                    .Add = [](std::string_view) { ClaimedDates().push_back(GetDateTime::GetServerToday()); }}}},
    .Toast = GainToast::Lines};

std::string EventAttendanceSevenDaySystem::GetCurrentEventKey() {
  return EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Seven_Day_Attendance);
}

bool EventAttendanceSevenDaySystem::IsAllClearClaim() {
  return std::ranges::all_of(AttendanceSevenDays.GetSteps(), AttendanceSevenDays.Columns.front().Marks.Has,
                             &ClaimStep::Key);
}

}  // namespace Tovalen

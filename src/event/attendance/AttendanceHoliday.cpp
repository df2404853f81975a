#include "event/attendance/AttendanceHoliday.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "server/EventLog.h"

namespace Tovalen {

namespace {

std::vector<AttendanceHolidayProgressData>& AllProgress() {
  return GetData::PlayerEventData().AttendanceHolidayProgressList;
}

AttendanceHolidayProgressData* Progress() {
  return AttendanceHolidayRecordSystem::GetProgressOrNull(AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull());
}

// A short holiday has fewer gifts than a long one.
int DaysOf(std::string_view eventKey) {
  const EventInfo* event = EventInfoSystem::GetEventInfoByKey(eventKey);
  return event ? (event->End_Date_UTC_Time.Date() - event->Start_Date_UTC_Time.Date()).Days() + 1 : 0;
}

// Days are kept by their dates, counted from the first.
int DateOfDay(std::string_view day) {
  return GetDateTime::GetDateIntToDateTime(Progress()->FirstLoginDateInt)
      .AddDays(ClaimMarks::NumberOf(day) - 1)
      .DayInt();
}

bool IsClaimed(std::string_view day) {
  return Progress() && std::ranges::count(Progress()->ClaimedDateIntList, DateOfDay(day)) > 0;
}

void MarkClaimed(std::string_view day) {
  Progress()->ClaimedDateIntList.push_back(DateOfDay(day));
}

void OnLog(const std::vector<std::string>& days, const ItemAmounts& paid) {
  std::vector<int> numbers;
  for (const std::string& day : days) numbers.push_back(ClaimMarks::NumberOf(day));
  ServerEventLogSystem::OnAttendanceHolidayAllClaimLog(Progress()->EventKey, numbers, paid);
}

}  // namespace

std::string AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull() {
  return EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Attendance_Holiday);
}

const ClaimTrack AttendanceHolidayDays{
    .GetSteps =
        [] {
          const std::string event = AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull();
          const int today = Progress() ? AttendanceHolidayCheckSystem::GetCurrentDayNumber(event) : 0;
          const int days = DaysOf(event);
          std::vector<ClaimStep> steps;
          for (const AttendanceHolidayRowData& row : EventSTO::GetInstance().AttendanceHolidayList) {
            if (row.Day > days) break;
            steps.push_back(ClaimStep(std::to_string(row.Day), today, row.Day, {row.Reward_Item_Pack_Key}));
          }
          return steps;
        },
    .Columns = {{.Marks = {.Has = &IsClaimed, .Add = &MarkClaimed}}},
    .Toast = GainToast::Lines,
    .Log = &OnLog};

int AttendanceHolidayCheckSystem::GetCurrentDayNumber(std::string_view eventKey) {
  const AttendanceHolidayProgressData* progress = AttendanceHolidayRecordSystem::GetProgressOrNull(eventKey);
  if (!progress) return 1;
  const DateTime firstDay = GetDateTime::GetDateIntToDateTime(progress->FirstLoginDateInt);
  return (GetDateTime::GetServerTime().Date() - firstDay).Days() + 1;
}

bool AttendanceHolidayCheckSystem::IsEventAllClear() {
  return !IsPlayEvent() || std::ranges::all_of(AttendanceHolidayDays.GetSteps(), &IsClaimed, &ClaimStep::Key);
}

AttendanceHolidayProgressData* AttendanceHolidayRecordSystem::GetProgressOrNull(std::string_view eventKey) {
  const auto progress = std::ranges::find(AllProgress(), eventKey, &AttendanceHolidayProgressData::EventKey);
  return progress == AllProgress().end() ? nullptr : &*progress;
}

void AttendanceHolidayRecordSystem::OnRecordFirstLoginDate(std::string_view eventKey) {
  AttendanceHolidayProgressData* known = GetProgressOrNull(eventKey);
  if (eventKey.empty() || (known && known->FirstLoginDateInt > 0)) return;
  AttendanceHolidayProgressData& progress = known ? *known : AllProgress().emplace_back();
  progress.EventKey = eventKey;
  // The gift of the first day is claimed first, so a day that got lost is known from there.
  const std::vector<int>& claimed = progress.ClaimedDateIntList;
  progress.FirstLoginDateInt = claimed.empty() ? GetDateTime::GetServerTodayInt() : std::ranges::min(claimed);
}

void AttendanceHolidayStartSystem::OnCheckFirstUserOrPlayUser() {
  AttendanceHolidayRecordSystem::OnRecordFirstLoginDate(AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull());
}

}  // namespace Tovalen

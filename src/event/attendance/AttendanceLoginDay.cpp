#include "event/attendance/AttendanceLoginDay.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"

namespace Tovalen {

namespace {

EventAttendanceLoginDayPlayData& Progress() {
  return GetData::PlayerEventData().AttendanceLoginDayPlayData;
}

}  // namespace

const ClaimTrack AttendanceLoginDays{
    .GetSteps =
        [] {
          return ClaimStepsOf(EventSTO::GetInstance().AttendanceLoginDayList, [](const AttendanceLoginDayRowData& row) {
            return ClaimStep(std::to_string(row.Day), AttendanceLoginDayRecordSystem::GetCurrentDayCount(), row.Day,
                             {row.Reward_Item_Pack_Key});
          });
        },
    .Columns = {{.Marks = ClaimMarks::UpTo([]() -> auto& { return Progress().ClaimDay; })}},
    .Log = [](const std::vector<std::string>&,
              const ItemAmounts& paid) { ServerEventLogSystem::OnAttendanceLoginDayLog(paid); }};

int AttendanceLoginDayRecordSystem::GetCurrentDayCount() {
  if (Progress().StartTodayInt == 0) return 1;
  return (GetDateTime::GetServerTime() - GetDateTime::GetDateIntToDateTime(Progress().StartTodayInt)).Days() + 1;
}

int AttendanceLoginDayRecordSystem::GetLastClaimDayCount() {
  return Progress().ClaimDay;
}

bool AttendanceLoginDayCheckSystem::IsEventAllClear() {
  return AttendanceLoginDayRecordSystem::GetLastClaimDayCount() >=
         static_cast<int>(EventSTO::GetInstance().AttendanceLoginDayList.size());
}

bool AttendanceLoginDayCheckSystem::IsShown() {
  return EventCheckSystem::IsPlayingEvent(EventEnum::Attendance_Login_Day) && !IsEventAllClear();
}

void AttendanceLoginDayStartSystem::OnCheckFirstUserThenSet() {
  if (Progress().StartTodayInt != 0) return;
  Progress().StartTodayInt = GetDateTime::GetServerTodayInt();
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

}  // namespace Tovalen

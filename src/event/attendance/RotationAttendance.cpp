#include "event/attendance/RotationAttendance.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"

namespace Tovalen {
namespace {

std::vector<ClaimStep> GetDays() {
  const bool isTodayLeft = RotationAttendanceCheckSystem::IsPossibleClaimTodayReward();
  const int today = RotationAttendanceClaimSystem::GetLastClaimDay() + (isTodayLeft ? 1 : 0);
  return ClaimStepsOf(EventSTO::GetInstance().RotationAttendanceList, [&](const EventRotationAttendanceRowData& row) {
    return ClaimStep(std::to_string(row.Day), today, row.Day, {row.Reward_Item_Pack_Key});
  });
}

void MarkClaimed(std::string_view day) {
  EventData& data = GetData::PlayerEventData();
  data.RotationAttendanceLastClaimDay = ClaimMarks::NumberOf(day);
  data.RotationAttendanceLastClaimDate = GetDateTime::GetServerTime();
}

}  // namespace

const ClaimTrack RotationAttendanceDays{
    .GetSteps = &GetDays,
    .Columns = {{.Marks = {.Has =
                               [](std::string_view day) {
                                 return RotationAttendanceClaimSystem::GetLastClaimDay() >= ClaimMarks::NumberOf(day);
                               },
                           .Add = &MarkClaimed}}},
    .Toast = GainToast::Lines};

bool RotationAttendanceCheckSystem::IsPossibleClaimTodayReward() {
  const DateTime now = GetDateTime::GetServerTime();
  const DateTime last = GetData::PlayerEventData().RotationAttendanceLastClaimDate;
  return last <= now && last.Date() != now.Date();
}

int RotationAttendanceClaimSystem::GetLastClaimDay() {
  return GetData::PlayerEventData().RotationAttendanceLastClaimDay;
}

void RotationAttendanceNewDaySystem::OnCheckNewDay() {
  const auto& rows = EventSTO::GetInstance().RotationAttendanceList;
  if (RotationAttendanceClaimSystem::GetLastClaimDay() >= static_cast<int>(rows.size())) {
    GetData::PlayerEventData().RotationAttendanceLastClaimDay = 0;
  }
}

}  // namespace Tovalen

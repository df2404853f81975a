#include "data/tables/EventSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(EventSTO)

namespace {

// Day after day from the first, so that nobody comes for a day without a reward.
void ExpectEachDay(TableCheck& check, const auto& rows, std::string_view member, std::string_view owner = "") {
  for (size_t i = 0; i < rows.size(); ++i) {
    check.Expect(
        rows[i].Day == static_cast<int>(i) + 1, {member, std::to_string(i)},
        "the days" + std::string(owner.empty() ? "" : " of ") + std::string(owner) + " must follow each other from 1");
  }
}

// Only one of a kind counts at a time.
void ExpectOneAtATime(TableCheck& check, const Dic<std::string, EventInfo>& events) {
  for (const auto& [key, event] : events) {
    for (const auto& [otherKey, other] : events) {
      if (otherKey == key) break;
      const bool isApart = event.Event_Type != other.Event_Type || event.Event_Type == EventEnum::None ||
                           event.End_Date_UTC_Time < other.Start_Date_UTC_Time ||
                           other.End_Date_UTC_Time < event.Start_Date_UTC_Time;
      check.Expect(isApart, {"InfoDic", key}, "runs together with " + otherKey + ", which is of the same kind");
    }
  }
}

}  // namespace

void EventSTO::OnLoad() {
  for (const EventSevenDayAttendanceRowData& row : SevenDayAttendanceList) {
    SevenDayAttendanceDic[row.Event_Key].push_back(row);
  }
  for (const AttendanceDailyRowData& row : AttendanceDailyList) AttendanceDailyInfoDic[row.Week_Key].push_back(row);
}

void EventSTO::OnCheck(TableCheck& check) const {
  constexpr size_t DaysOfWeek = 7;
  ExpectOneAtATime(check, InfoDic);
  ExpectEachDay(check, RotationAttendanceList, "RotationAttendanceList");
  ExpectEachDay(check, AttendanceLoginDayList, "AttendanceLoginDayList");
  ExpectEachDay(check, AttendanceHolidayList, "AttendanceHolidayList");
  for (const auto& [event, rows] : SevenDayAttendanceDic) {
    ExpectEachDay(check, rows, "SevenDayAttendanceList", event);
    check.Expect(rows.size() >= DaysOfWeek, {"SevenDayAttendanceList", "0"}, event + " needs seven days");
  }
  for (const auto& [week, info] : AttendanceDailyWeekInfoDic) {
    const auto* rows = AttendanceDailyInfoDic.Find(week);
    check.Expect(rows && rows->size() == DaysOfWeek, {"AttendanceDailyWeekInfoDic", week}, "needs seven days");
    if (rows) ExpectEachDay(check, *rows, "AttendanceDailyList", week);
  }
}

}  // namespace Tovalen

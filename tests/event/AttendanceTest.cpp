#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "event/AttendanceDaily.h"
#include "event/AttendanceHoliday.h"
#include "event/AttendanceLoginDay.h"
#include "event/AttendanceSevenDay.h"
#include "event/EventSchedule.h"
#include "event/EventStart.h"
#include "event/RotationAttendance.h"
#include "item/ItemInventory.h"

namespace Tovalen {
namespace {

// A winter in which every kind of attendance runs.
class AttendanceTest : public GameFixture {
 protected:
  AttendanceTest() {
    Start();
    StartPlaying();
    GoTo(DateTime::Of(2026, 12, 31, 23));
    EventStartSystem::OnStartEvent();
  }

  static void GoTo(DateTime now) { GetDataRealTime.ServerDateTime = now; }
  static int64_t Diamonds() { return ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"); }
};

TEST_F(AttendanceTest, EventsRunWithinTheirTimes) {
  const std::string holiday = "Event_Starlight_2027";
  EXPECT_EQ(EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Attendance_Holiday), holiday);
  EXPECT_EQ(EventInfoSystem::GetPlayingInventoryEventList().front().first, holiday);
  EXPECT_FALSE(EventInfoSystem::IsValidInventoryEventKey("Event_Rotation_Attendance"));  // it has no tab
  GoTo(DateTime::Of(2027, 1, 24, 23, 59, 59));
  EXPECT_TRUE(EventCheckSystem::IsPlayingEvent(EventEnum::Attendance_Holiday));
  GoTo(DateTime::Of(2027, 1, 25));
  EXPECT_FALSE(EventCheckSystem::IsPlayingEvent(EventEnum::Attendance_Holiday));
  EXPECT_FALSE(EventInfoSystem::IsValidInventoryEventKey(holiday));
}

TEST_F(AttendanceTest, AWeekPaysEveryDayOnce) {
  const std::string week = AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull();
  EXPECT_EQ(AttendanceDailyInfoSystem::GetAvailableDayCount(week), 4);  // Thursday
  const int64_t before = Diamonds();
  AttendanceDailyRecordSystem::OnClaimAll(week);
  AttendanceDailyRecordSystem::OnClaimAll(week);
  EXPECT_EQ(Diamonds() - before, 60 + 80);
  EXPECT_FALSE(AttendanceDailyCheckSystem::HasAnyClaimableReward(week));

  AttendanceDailyRecordSystem::OnPassPurchased(week);
  AttendanceDailyRecordSystem::OnClaimAll(week);  // the days before it, too
  EXPECT_EQ(Diamonds() - before, 140 + 300 + 400);
  GoTo(DateTime::Of(2027, 1, 4));
  EXPECT_TRUE(AttendanceDailyCheckSystem::HasAnyClaimableReward(AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull()));
}

TEST_F(AttendanceTest, AHolidayCountsFromThePlayersFirstDay) {
  EXPECT_EQ(Claim::GetDue(AttendanceHolidayDays).size(), 1u);
  EXPECT_TRUE(Claim::RunAll(AttendanceHolidayDays));
  EXPECT_FALSE(Claim::RunAll(AttendanceHolidayDays));
  GoTo(DateTime::Of(2027, 1, 3, 1));
  EXPECT_EQ(Claim::GetDue(AttendanceHolidayDays).size(), 3u);
  GoTo(DateTime::Of(2027, 1, 20));
  EXPECT_EQ(Claim::GetDue(AttendanceHolidayDays).size(), 11u);  // also after its last day
  EXPECT_TRUE(Claim::RunAll(AttendanceHolidayDays));
  EXPECT_TRUE(AttendanceHolidayCheckSystem::IsEventAllClear());
}

TEST_F(AttendanceTest, TheCalendarMovesOnlyWhenItIsClaimed) {
  EXPECT_TRUE(RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress());
  EXPECT_FALSE(RotationAttendanceCheckSystem::IsPossibleClaimTodayReward());
  GoTo(DateTime::Of(2026, 12, 30));  // a clock that was set back
  EXPECT_FALSE(RotationAttendanceCheckSystem::IsPossibleClaimTodayReward());
  for (int day = 2; day <= 28; ++day) {
    GoTo(DateTime::Of(2027, 1, 1).AddDays(day * 3));
    ASSERT_TRUE(RotationAttendanceCheckSystem::IsPossibleClaimTodayReward());
    ASSERT_TRUE(RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress());
    ASSERT_EQ(RotationAttendanceClaimSystem::GetLastClaimDay(), day);
  }
  EXPECT_FALSE(RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress());
  GoTo(GetDataRealTime.ServerDateTime.AddDays(1));
  RotationAttendanceNewDaySystem::OnCheckNewDay();
  EXPECT_TRUE(RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress());
  EXPECT_EQ(RotationAttendanceClaimSystem::GetLastClaimDay(), 1);
}

TEST_F(AttendanceTest, FirstDaysWaitAndASeasonPaysOneADay) {
  GoTo(DateTime::Of(2026, 3, 4));  // two days after the first start
  EXPECT_TRUE(AttendanceLoginDayRecordSystem::OnClaimProcess());
  EXPECT_FALSE(AttendanceLoginDayRecordSystem::OnClaimProcess());
  GoTo(DateTime::Of(2027, 6, 1));
  EXPECT_TRUE(AttendanceLoginDayRecordSystem::OnClaimProcess());
  EXPECT_FALSE(AttendanceLoginDayCheckSystem::IsShown());

  int days = 0;
  for (GoTo(DateTime::Of(2027, 1, 5)); days < 9; GoTo(GetDataRealTime.ServerDateTime.AddDays(2))) {
    if (!EventAttendanceSevenDaySystem::OnTodayClaim()) break;
    EXPECT_FALSE(EventAttendanceSevenDaySystem::OnTodayClaim());
    ++days;
  }
  EXPECT_EQ(days, 7);
  EXPECT_TRUE(EventAttendanceSevenDaySystem::IsAllClearClaim());
}

}  // namespace
}  // namespace Tovalen

#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"

namespace Tovalen {
namespace {

TEST(GetDateTime, TellsHowLongSomethingStillTakes) {
  struct Case {
    double Seconds;
    const char *DayHms, *DayHm, *Hms, *Ms, *HmsOfDay, *MsOfHour;
  };
  for (const Case& c : {Case{90061, "1d 01:01", "1d 01:01", "25:01:01", "1501:01", "01:01:01", "01:01"},
                        {86399.9, "23:59:59", "23h 59m", "23:59:59", "1439:59", "23:59:59", "59:59"},
                        {3725, "01:02:05", "01h 02m", "01:02:05", "62:05", "01:02:05", "02:05"},
                        {-5, "00:00:00", "00h 00m", "00:00:00", "00:00", "00:00:00", "00:00"}}) {
    EXPECT_EQ(GetDateTime::GetSecondsToDayHmsOrHms(c.Seconds), c.DayHms);
    EXPECT_EQ(GetDateTime::GetSecondsToDayHmOrHm(c.Seconds), c.DayHm);
    EXPECT_EQ(GetDateTime::GetSecondsToHms(c.Seconds), c.Hms);
    EXPECT_EQ(GetDateTime::GetSecondsToMs(c.Seconds), c.Ms);
    EXPECT_EQ(GetDateTime::GetHMIBySeconds(c.Seconds), c.HmsOfDay);
    EXPECT_EQ(GetDateTime::GetMinuteAndSecondsBySeconds(c.Seconds), c.MsOfHour);
  }
}

TEST(GetDateTime, ReadsTimesAsTheyAreWritten) {
  const DateTime time = DateTime::Of(2026, 3, 1, 9, 5, 7);
  for (const char* text :
       {"2026-03-01 09:05:07", "2026-03-01 09.05.07", "2026-03-01 09.05:07", "2026-03-01T09:05:07Z", "3/1/2026 9:05:07",
        "2026-03-01T18:05:07+09:00", "2026-03-01 04:35:07 -04:30", "2026-3-1 9:05:07"}) {
    EXPECT_EQ(GetDateTime::TryParseUtcDateTimeStr(text), time) << text;
  }
  EXPECT_EQ(GetDateTime::TryParseUtcDateTimeStr("2026-03-01"), time.Date());
  for (const char* text : {"", "soon", "2026-02-30 09:05:07"}) {
    EXPECT_EQ(GetDateTime::TryParseUtcDateTimeStr(text), std::nullopt) << text;
  }
  EXPECT_EQ(GetDateTime::GetDateIntToDateTime(20260230), DateTime());
}

TEST(GetDateTime, FindsTheNextMondayAndMonth) {
  EXPECT_EQ(GetDateTime::GetNextMondayDateInt(DateTime::Of(2026, 3, 1)), 20260302);  // from a Sunday
  EXPECT_EQ(GetDateTime::GetNextMondayDateInt(DateTime::Of(2026, 3, 2)), 20260309);
  GetDataRealTime.ServerDateTime = DateTime::Of(2026, 12, 31, 23, 59, 50);
  EXPECT_EQ(GetDateTime::GetSecondsUntilNextMonth1Utc(), 10);
  GetDataRealTime = {};
}

}  // namespace
}  // namespace Tovalen

#include "engine/DateTime.h"

#include "TimeZone.h"

namespace Tovalen {
namespace {

TEST(DateTime, CountsDaysWeeksAndMonths) {
  const DateTime sunday = DateTime::Of(2026, 3, 1, 23, 59, 59);
  EXPECT_EQ(sunday.DayOfWeek(), 0);
  EXPECT_EQ(sunday.WeekStart(), DateTime::Of(2026, 2, 23));
  EXPECT_EQ(sunday.AddSeconds(1).WeekStart(), DateTime::Of(2026, 3, 2));
  EXPECT_EQ(sunday.DayInt(), 20260301);
  EXPECT_EQ(sunday.MonthInt(), 202603);
  EXPECT_EQ(sunday.UnixSeconds(), 1772409599);
  EXPECT_EQ(DateTime::FromUnixSeconds(1772409599), sunday);
  EXPECT_EQ(DateTime::Of(2024, 1, 31, 8).AddMonths(1), DateTime::Of(2024, 2, 29, 8));
  EXPECT_EQ(DateTime::Of(2024, 1, 31).AddMonths(-2), DateTime::Of(2023, 11, 30));

}

TEST(DateTime, StopsAtTheSmallestAndTheGreatestDate) {
  const DateTime greatest{DateTime::GreatestTicks};
  EXPECT_EQ(greatest.Format(), "9999-12-31 23:59:59");
  EXPECT_EQ(DateTime::Of(2026, 1, 1).AddDays(1e300), greatest);
  EXPECT_EQ(DateTime::Of(2026, 1, 1).AddMonths(INT_MAX), greatest);
  EXPECT_EQ(DateTime::Of(2026, 1, 1) - TimeSpan::FromDays(-1e300), greatest);
  EXPECT_EQ(DateTime::FromUnixSeconds(INT64_MAX), greatest);
  EXPECT_EQ(DateTime::Of(2026, 1, 1).AddDays(-1e9), DateTime());
  EXPECT_EQ(DateTime::Of(2026, 1, 1).AddMonths(-12 * 2026), DateTime());
  EXPECT_EQ(DateTime().ToIso(), "0001-01-01T00:00:00.0000000Z");
}

TEST(DateTime, RefusesDaysThatTheCalendarDoesNotHave) {
  for (const int day : {0, -20260101, 20260230, 20261301, 20260100, 20250229, 2026010}) {
    EXPECT_EQ(DateTime::FromDayInt(day), std::nullopt) << day;
  }
  EXPECT_EQ(DateTime::FromDayInt(20240229), DateTime::Of(2024, 2, 29));
  EXPECT_THROW(DateTime::Of(2026, 1, 1, 24), std::invalid_argument);
  EXPECT_THROW(DateTime::Of(2026, 257, 1), std::invalid_argument);
}

TEST(DateTime, WritesAndReadsPatterns) {
  const DateTime time = DateTime::Of(2026, 3, 4, 15, 6, 7);
  const std::pair<const char*, const char*> cases[] = {
      {"yyyy-MM-dd HH:mm:ss", "2026-03-04 15:06:07"},
      {"yyyy-MM-dd HH.mm.ss", "2026-03-04 15.06.07"},
      {"M/d/yyyy H:mm:ss", "3/4/2026 15:06:07"},
      {"yyyyMMddHHmmss", "20260304150607"},
  };
  for (const auto& [pattern, text] : cases) {
    EXPECT_EQ(time.Format(pattern), text);
    EXPECT_EQ(DateTime::Parse(text, pattern), time) << text;
  }
  EXPECT_EQ(time.Format("MM/dd hh"), "03/04 03");
  EXPECT_EQ(time.Date().Format("hh"), "12");
  EXPECT_EQ(DateTime::Parse("12/31/2026", "M/d/yyyy"), DateTime::Of(2026, 12, 31));

  for (const char* text : {"", "2026-03-04", "2026-3-04 15:06:07", "2026-03-04 15:06:07 ", "2026-03-04 15:60:07",
                           "2026-02-30 00:00:00", "x026-03-04 15:06:07"}) {
    EXPECT_EQ(DateTime::Parse(text), std::nullopt) << text;
  }

  const DateTime tick{time.Ticks + 1234567};
  EXPECT_EQ(tick.ToIso(), "2026-03-04T15:06:07.1234567Z");
  EXPECT_EQ(DateTime::FromIso(tick.ToIso()), tick);
  for (const char* text :
       {"2026-03-04T15:06:07Z", "2026-03-04 15:06:07", "2026-03-04T15:06:07.000Z", "2026-03-05T00:06:07.000+09:00"}) {
    EXPECT_EQ(DateTime::FromIso(text), time) << text;
  }
  EXPECT_EQ(DateTime::FromIso("2026-03-04 15:06"), DateTime::Of(2026, 3, 4, 15, 6));
  EXPECT_EQ(DateTime::FromIso("2026-03-04"), time.Date());
  for (const char* text : {"", "2026", "2026-03", "2026-03-32", "2026-03-04 15", "2026-03-04 15:06:07.",
                           "2026-03-04 15:06:07+9:00", "04.03.2026"}) {
    EXPECT_EQ(DateTime::FromIso(text), std::nullopt) << text;
  }
}

TEST(DateTime, ShowsTheTimeOfTheDevicesZone) {
  const DateTime summer{DateTime::Of(2026, 7, 1, 22, 30).Ticks + 5};
  summer.ToLocal();
  const TimeZone abroad("CET-1CEST,M3.5.0,M10.5.0/3");  // the device has travelled
  EXPECT_EQ(summer.ToLocal().Format(), "2026-07-02 00:30:00");
  EXPECT_EQ(summer.ToLocal().FromLocal(), summer);
  EXPECT_EQ(DateTime::Of(2026, 1, 1).ToLocal().Hour(), 1);
}

}  // namespace
}  // namespace Tovalen

// Dates and spans of time, and their texts.
#pragma once

namespace Tovalen {

constexpr int DaysOfWeek = 7;

// A length of time in ticks of 100 ns. It may be negative; what is too long stops at the longest span.
struct TimeSpan {
  int64_t Ticks = 0;

  static TimeSpan FromSeconds(double seconds);
  static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
  static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
  static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

  double TotalSeconds() const { return static_cast<double>(Ticks) / 1e7; }
  double TotalMinutes() const { return TotalSeconds() / 60; }
  double TotalHours() const { return TotalSeconds() / 3600; }
  double TotalDays() const { return TotalSeconds() / 86400; }

  // The parts of a clock face: whole days, then what is left of them.
  int Days() const { return static_cast<int>(Ticks / 864'000'000'000); }
  int Hours() const { return static_cast<int>(Ticks / 36'000'000'000 % 24); }
  int Minutes() const { return static_cast<int>(Ticks / 600'000'000 % 60); }
  int Seconds() const { return static_cast<int>(Ticks / 10'000'000 % 60); }

  friend auto operator<=>(const TimeSpan&, const TimeSpan&) = default;
};

// A moment in ticks of 100 ns since the first day of year 1, always in UTC. The default, the smallest date, stands for
// "never". Arithmetic stops at the smallest and the greatest date, the last tick of year 9999.
struct DateTime {
  int64_t Ticks = 0;

  static constexpr std::string_view IsoPattern = "yyyy-MM-ddTHH:mm:ss.fffffffZ";
  static constexpr int64_t GreatestTicks = 3'155'378'975'999'999'999;

  // Throws std::invalid_argument when there is no such day or time.
  static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static DateTime FromUnixSeconds(int64_t seconds);
  static std::optional<DateTime> FromDayInt(int yyyyMMdd);  // none when the calendar has no such day

  bool IsSet() const { return Ticks != 0; }
  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return static_cast<int>(Ticks / 36'000'000'000 % 24); }
  int Minute() const { return static_cast<int>(Ticks / 600'000'000 % 60); }
  int Second() const { return static_cast<int>(Ticks / 10'000'000 % 60); }

  int DayOfWeek() const { return static_cast<int>((Ticks / 864'000'000'000 + 1) % DaysOfWeek); }  // Sunday is 0
  int DayInt() const;  // yyyyMMdd
  int MonthInt() const;  // yyyyMM

  // The midnight of this day, and that of the Monday of its week.
  DateTime Date() const { return {Ticks - Ticks % 864'000'000'000}; }
  DateTime WeekStart() const;

  int64_t UnixSeconds() const;

  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
  DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
  DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
  DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
  DateTime AddMonths(int months) const;  // the day is kept, or the last one of a shorter month

  // What a clock in the device's time zone shows at this moment, for texts that people read; and the way back.
  DateTime ToLocal() const;
  DateTime FromLocal() const;

  // Patterns are made of yyyy MM M dd d HH H hh h mm ss and fffffff; everything else stands for itself. A doubled
  // letter is two digits, a single one as few as needed. Reading takes the whole text or gives none; what the pattern
  // doesn't name is taken from the smallest date.
  std::string Format(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;
  static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern = "yyyy-MM-dd HH:mm:ss");

  // The form for files: it keeps every tick. Reading also takes what people and other programs write: 2026-03-01 or
  // 2026-03-01 09:05, with or without seconds, parts of them, T and Z.
  std::string ToIso() const { return Format(IsoPattern); }
  static std::optional<DateTime> FromIso(std::string_view text);

  friend DateTime operator+(DateTime time, TimeSpan span);
  friend DateTime operator-(DateTime time, TimeSpan span);
  friend TimeSpan operator-(DateTime a, DateTime b) { return {a.Ticks - b.Ticks}; }
  DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
  friend auto operator<=>(const DateTime&, const DateTime&) = default;
};

}  // namespace Tovalen

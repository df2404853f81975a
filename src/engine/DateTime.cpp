#include "engine/DateTime.h"

#include <chrono>
#include <ctime>

#include "engine/Number.h"

namespace Tovalen {

namespace {
using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr int64_t ticksPerSecond = 10'000'000;
constexpr int64_t ticksPerDay = 86'400 * ticksPerSecond;
constexpr int64_t daysBefore1970 = 719'162;
constexpr int64_t secondsBefore1970 = daysBefore1970 * 86'400;

DateTime Limited(int64_t ticks) {
  return {std::clamp<int64_t>(ticks, 0, DateTime::GreatestTicks)};
}

year_month_day Calendar(DateTime time) {
  return sys_days(days(static_cast<int>(time.Ticks / ticksPerDay - daysBefore1970)));
}

struct Fields {
  int Year = 1, Month = 1, Day = 1, Hour = 0, Minute = 0, Second = 0, Fraction = 0;
};

std::optional<DateTime> FromFields(const Fields& f) {
  const year_month_day date(std::chrono::year(f.Year), std::chrono::month(static_cast<unsigned>(f.Month)),
                            std::chrono::day(static_cast<unsigned>(f.Day)));
  const bool isDate =
      f.Year >= 1 && f.Year <= 9999 && f.Month >= 1 && f.Month <= 12 && f.Day >= 1 && f.Day <= 31 && date.ok();
  const bool isTime = f.Hour >= 0 && f.Hour < 24 && f.Minute >= 0 && f.Minute < 60 && f.Second >= 0 && f.Second < 60;
  if (!isDate || !isTime) return std::nullopt;
  const int64_t day = sys_days(date).time_since_epoch().count() + daysBefore1970;
  return DateTime{day * ticksPerDay + (f.Hour * 3600 + f.Minute * 60 + f.Second) * ticksPerSecond + f.Fraction};
}

// One run of the same letter in a pattern, and the field that it stands for.
struct Token {
  int Fields::*Field = nullptr;  // none: the text stands for itself
  size_t Length = 1;  // letters in the pattern, digits in the text
  bool IsHalfDay = false;  // counts 12, 1, 2 ... 11
};

Token NextToken(std::string_view pattern) {
  const char letter = pattern.front();
  const size_t length = std::min(pattern.find_first_not_of(letter), pattern.size());
  if (letter == 'y' && length == 4) return {&Fields::Year, length};
  if (letter == 'f' && length == 7) return {&Fields::Fraction, length};
  if (length > 2) return {};
  if (letter == 'M') return {&Fields::Month, length};
  if (letter == 'd') return {&Fields::Day, length};
  if (letter == 'H') return {&Fields::Hour, length};
  if (letter == 'h') return {&Fields::Hour, length, true};
  if (letter == 'm') return {&Fields::Minute, length};
  if (letter == 's') return {&Fields::Second, length};
  return {};
}

void AppendDigits(std::string& text, int value, size_t length) {
  const std::string digits = std::to_string(value);
  if (digits.size() < length) text.append(length - digits.size(), '0');
  text += digits;
}

// Takes the digits off the front of the text; a single letter takes one or two of them.
std::optional<int> TakeDigits(std::string_view& text, size_t length) {
  const size_t most = length == 1 ? 2 : length;
  size_t count = 0;
  int value = 0;
  while (count < most && count < text.size() && text[count] >= '0' && text[count] <= '9') {
    value = value * 10 + (text[count++] - '0');
  }
  if (count < length) return std::nullopt;
  text.remove_prefix(count);
  return value;
}

// Off the end of a time: "+09:00" is nine hours before UTC, "Z" none.
TimeSpan TakeZone(std::string_view& text) {
  constexpr size_t date = 10, length = 6;
  if (text.ends_with('Z')) text.remove_suffix(1);
  if (text.size() < date + length) return {};
  std::string_view zone = text.substr(text.size() - length);
  const char sign = zone.front();
  if ((sign != '+' && sign != '-') || zone[3] != ':') return {};
  zone.remove_prefix(1);
  const std::optional<int> hours = TakeDigits(zone, 2);
  zone.remove_prefix(1);
  const std::optional<int> minutes = TakeDigits(zone, 2);
  if (!hours || !minutes) return {};
  text.remove_suffix(length);
  while (text.ends_with(' ')) text.remove_suffix(1);
  return TimeSpan::FromMinutes((sign == '+' ? 1 : -1) * (*hours * 60 + *minutes));
}
}  // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) {
  return {ToInt64(std::round(seconds * ticksPerSecond))};
}

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second) {
  const std::optional<DateTime> time = FromFields({year, month, day, hour, minute, second});
  if (!time) throw std::invalid_argument("No such date or time");
  return *time;
}

DateTime DateTime::FromUnixSeconds(int64_t seconds) {
  return Limited(SaturatingMultiply(SaturatingAdd(seconds, secondsBefore1970), ticksPerSecond));
}

std::optional<DateTime> DateTime::FromDayInt(int yyyyMMdd) {
  return FromFields({yyyyMMdd / 10'000, yyyyMMdd / 100 % 100, yyyyMMdd % 100});
}

int DateTime::Year() const {
  return static_cast<int>(Calendar(*this).year());
}
int DateTime::Month() const {
  return static_cast<int>(static_cast<unsigned>(Calendar(*this).month()));
}
int DateTime::Day() const {
  return static_cast<int>(static_cast<unsigned>(Calendar(*this).day()));
}

DateTime DateTime::WeekStart() const {
  return Date().AddDays(-((DayOfWeek() + 6) % 7));
}

int DateTime::DayInt() const {
  return MonthInt() * 100 + Day();
}
int DateTime::MonthInt() const {
  return Year() * 100 + Month();
}

int64_t DateTime::UnixSeconds() const {
  return Ticks / ticksPerSecond - secondsBefore1970;
}

DateTime DateTime::AddMonths(int months) const {
  const int64_t month = int64_t{Year()} * 12 + Month() - 1 + months;
  if (month < 12) return {0};
  if (month >= 10'000 * 12) return {GreatestTicks};
  const std::chrono::year_month target(std::chrono::year(static_cast<int>(month / 12)),
                                       std::chrono::month(static_cast<unsigned>(month % 12 + 1)));
  const int lastDay = static_cast<int>(static_cast<unsigned>((target / std::chrono::last).day()));
  const DateTime midnight =
      Of(static_cast<int>(month / 12), static_cast<int>(month % 12 + 1), std::min(Day(), lastDay));
  return {midnight.Ticks + Ticks % ticksPerDay};
}

DateTime DateTime::ToLocal() const {
  const std::time_t seconds = UnixSeconds();
  std::tm local{};
  tzset();  // who travels with the device gets the zone of the place at once; localtime_r alone keeps the first one
  if (!localtime_r(&seconds, &local)) return *this;
  return Limited(Ticks + local.tm_gmtoff * ticksPerSecond);
}

DateTime DateTime::FromLocal() const {
  std::tm local{};
  local.tm_year = Year() - 1900;
  local.tm_mon = Month() - 1;
  local.tm_mday = Day();
  local.tm_hour = Hour();
  local.tm_min = Minute();
  local.tm_sec = Second();
  local.tm_isdst = -1;
  return Limited(FromUnixSeconds(std::mktime(&local)).Ticks + Ticks % ticksPerSecond);
}

std::string DateTime::Format(std::string_view pattern) const {
  const year_month_day date = Calendar(*this);
  const Fields fields{static_cast<int>(date.year()),
                      static_cast<int>(static_cast<unsigned>(date.month())),
                      static_cast<int>(static_cast<unsigned>(date.day())),
                      Hour(),
                      Minute(),
                      Second(),
                      static_cast<int>(Ticks % ticksPerSecond)};
  std::string text;
  while (!pattern.empty()) {
    const Token token = NextToken(pattern);
    if (!token.Field)
      text += pattern.front();
    else
      AppendDigits(text, token.IsHalfDay ? (fields.Hour + 11) % 12 + 1 : fields.*token.Field, token.Length);
    pattern.remove_prefix(token.Length);
  }
  return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
  Fields fields;
  while (!pattern.empty()) {
    const Token token = NextToken(pattern);
    if (token.Field) {
      const std::optional<int> value = TakeDigits(text, token.Length);
      if (!value) return std::nullopt;
      fields.*token.Field = *value;
    } else {
      if (text.empty() || text.front() != pattern.front()) return std::nullopt;
      text.remove_prefix(1);
    }
    pattern.remove_prefix(token.Length);
  }
  if (!text.empty()) return std::nullopt;
  return FromFields(fields);
}

// Calendars of events ask it thousands of times, so it doesn't go by a pattern.
std::optional<DateTime> DateTime::FromIso(std::string_view text) {
  const TimeSpan zone = TakeZone(text);
  Fields fields;
  const auto take = [&](int Fields::*field, size_t digits, std::string_view before) {
    if (!before.empty()) {
      if (text.empty() || before.find(text.front()) == before.npos) return false;
      text.remove_prefix(1);
    }
    const std::optional<int> value = TakeDigits(text, digits);
    fields.*field = value.value_or(0);
    return value.has_value();
  };
  const bool isDate = take(&Fields::Year, 4, "") && take(&Fields::Month, 2, "-") && take(&Fields::Day, 2, "-");
  if (!isDate) return std::nullopt;
  if (!text.empty() && !(take(&Fields::Hour, 2, "T ") && take(&Fields::Minute, 2, ":"))) return std::nullopt;
  if (!text.empty() && !take(&Fields::Second, 2, ":")) return std::nullopt;
  if (!text.empty()) {
    constexpr size_t most = 7;
    const size_t digits = text.size() - 1;
    if (digits < 1 || digits > most || !take(&Fields::Fraction, digits, ".") || !text.empty()) return std::nullopt;
    for (size_t i = digits; i < most; ++i) fields.Fraction *= 10;
  }
  const std::optional<DateTime> time = FromFields(fields);
  return time ? std::optional(*time - zone) : std::nullopt;
}

DateTime operator+(DateTime time, TimeSpan span) {
  return Limited(SaturatingAdd(time.Ticks, span.Ticks));
}

DateTime operator-(DateTime time, TimeSpan span) {
  // The smallest span has no opposite; it leads past the greatest date all the same.
  return Limited(span.Ticks == INT64_MIN ? INT64_MAX : SaturatingAdd(time.Ticks, -span.Ticks));
}

}  // namespace Tovalen

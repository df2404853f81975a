#include "common/Period.h"

namespace Tovalen {

namespace {

constexpr double SecondsPerDay = 86400;
constexpr int MostParts = 99;  // of a day

}  // namespace

constinit const Period Period::Day{Kind::Day}, Period::Week{Kind::Week}, Period::Month{Kind::Month},
    Period::Once{Kind::Once};

Period Period::PartOfDay(int parts) {
  return Period(Kind::PartOfDay, std::clamp(parts, 1, MostParts));
}

int Period::PartAt(DateTime time) const {
  return static_cast<int>((time - time.Date()).TotalSeconds() * parts / SecondsPerDay);
}

int Period::NumberOf(DateTime time) const {
  switch (kind) {
    case Kind::Day:
      return time.DayInt();
    case Kind::PartOfDay:
      return (time - DateTime()).Days() * (MostParts + 1) + PartAt(time);
    case Kind::Week:
      return GetDateTime::GetNextMondayDateInt(time);
    case Kind::Month:
      return time.MonthInt();
    case Kind::Once:
      return 0;
  }
  return 0;
}

DateTime Period::GetEnd() const {
  const DateTime now = GetDateTime::GetServerTime();
  switch (kind) {
    case Kind::Day:
      return now.Date().AddDays(1);
    case Kind::PartOfDay:
      return now.Date().AddSeconds(SecondsPerDay * (PartAt(now) + 1) / parts);
    case Kind::Week:
      return now.WeekStart().AddDays(7);
    case Kind::Month:
      return DateTime::Of(now.Year(), now.Month(), 1).AddMonths(1);
    case Kind::Once:
      return {};
  }
  return {};
}

bool Period::IsNow(ObscuredInt& noted) const {
  const int now = NumberOf();
  if (noted > now && !GetDateTime::IsClockLost()) noted = now;
  return noted >= now;
}

bool Period::IsNow(DateTime& noted) const {
  if (!GetDateTime::IsClockLost()) noted = std::min(noted, GetDateTime::GetServerTime());
  return NumberOf(noted) >= NumberOf();
}

bool Period::Begin(ObscuredInt& noted) const {
  if (IsNow(noted)) return false;
  noted = NumberOf();
  return true;
}

}  // namespace Tovalen

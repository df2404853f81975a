// A day or parts of one, an ISO week, a month: when something begins anew, by the servers' clock.
//
//   if (Period::Week.Begin(quests.WeeklyQuestNextResetDate)) quests.WeeklyQuestDic.Clear();
//
// What was noted for later than now was noted by a wrong clock. It counts as now, so that nothing stays closed for ever.
#pragma once

#include "common/GetDateTime.h"
#include "engine/data/Obscured.h"

namespace Tovalen {

class Period {
 public:
  static const Period Day, Week, Month, Once;  // what is there once never begins anew
  static Period PartOfDay(int parts);  // so many equal ones, the first begins at midnight

  // The number by which records note a period: the day as yyyyMMdd, the Monday that ends the week, the month as yyyyMM.
  // A part of a day is the count of days since the calendar began, with two more digits: yyyyMMddPP would be too long
  // for a saved number.
  int NumberOf(DateTime time = GetDateTime::GetServerTime()) const;
  DateTime GetEnd() const;  // of the one that is now; not set: it has none

  bool IsNow(ObscuredInt& noted) const;
  bool IsNow(DateTime& noted) const;
  bool Begin(ObscuredInt& noted) const;  // true once in each, and notes it

 private:
  enum class Kind : uint8_t { Once, Day, PartOfDay, Week, Month };
  constexpr explicit Period(Kind kind, int parts = 1) : kind(kind), parts(parts) {}
  int PartAt(DateTime time) const;

  Kind kind;
  int parts;  // of a day
};

}  // namespace Tovalen

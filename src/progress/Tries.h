// So many are free in each day or part of one, week or month. Further ones take a ticket, or there are none. The count
// begins anew by itself. It works on what the record has, and is made when it is needed:
//
//   Tries Visits() {
//     return {.Free = info.Daily_Play_Limit, .Ticket = info.Ticket_Item_Key,
//             .Used = &record.DailyPlayCount, .Noted = &record.LastPlayDateInt};
//   }
//
//   Visits().Take({.Gains = ItemPackSystem::GetItemPackList(packKey)});  // pays, counts, gives
#pragma once

#include "common/Period.h"
#include "item/ItemTransaction.h"

namespace Tovalen {

struct Tries {
  // --- The rule ---
  Period Each = Period::Day;
  int64_t Free = 0;
  std::string Ticket = {};  // blank: no more than the free ones
  int64_t Points = 1;  // what one takes: so many of the free ones, and as many tickets as these lack
  double PauseSeconds = 0;  // after each

  // --- The record. It counts either what was taken or what is left of the free ones ---
  using Number = std::variant<ObscuredInt*, ObscuredLong*>;
  Number Used = {}, Unused = {};
  // --- and one date says for when; without it, start/NewDay.cpp begins the count anew ---
  ObscuredInt* Noted = nullptr;  // the number of the period
  DateTime* Last = nullptr;  // when the last one was taken; its pause ends with the period
  DateTime* Next = nullptr;  // when the pause is over, also on a new day

  int64_t Left() const;  // free ones
  double GetWaitSeconds() const;  // 0: there is no pause
  ItemAmounts Price(int64_t times = 1) const;  // tickets

  bool IsOver(int64_t times = 1) const;  // there are no more, whatever the player has
  bool IsReady(int64_t times = 1) const;  // now, and it can be paid

  // False: it can't be done, and nothing has changed.
  bool Take(ItemTransaction what, int64_t times = 1) const;
  void Count(int64_t times = 1) const;  // for who pays by himself

 private:
  bool IsCountOfNow() const;
  int64_t GetCount() const;
};

}  // namespace Tovalen

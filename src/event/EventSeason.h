// A saved record that belongs to one season of an event, and begins anew with the next:
//
//   const EventSeason BingoSeason({.Event = EventEnum::Bingo, .Key = &SeasonKey, .Record = SeasonRecord::Of(&Data)});
//
// It is bound by itself: at the start of play, on a new day and when the event's screen opens. A play asks once more:
//
//   if (!BingoSeason.Bind()) return;  // it is over
//
// Each season is put aside when another one begins, and goes on when a clock that was wrong comes back to it: nothing gets
// lost, and nothing is paid twice.
#pragma once

#include "data/enums/EventEnums.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct ClaimTrack;

// All that is kept of one season.
struct SeasonRecord {
  std::function<void()> BeginAnew;  // not before a player's first season: the record is empty then
  std::function<std::string()> Write = {};  // as text; without it the record isn't put aside
  std::function<void(std::string_view)> Read = {};

  template <class Record>
  static SeasonRecord Of(Record& (*record)()) {
    return {.BeginAnew = [record] { record() = {}; },
            .Write = [record] { return ToJson(record()); },
            .Read = [record](std::string_view text) { FromJson(text, record()); }};
  }
};

class EventSeason {
 public:
  struct Rules {
    EventEnum Event;
    std::function<std::string&()> Key;  // of the season that the record is for; blank: of none yet
    SeasonRecord Record;
    std::vector<const ClaimTrack*> Bonuses = {};  // what nobody claimed comes by letter when the season is over
    // Letters for a season that is over. Called again and again until the next one begins, so it notes what was sent.
    std::function<void(const std::string& endedKey)> Settle = {};
  };

  explicit EventSeason(Rules rules);
  ~EventSeason();
  EventSeason(const EventSeason&) = delete;
  EventSeason& operator=(const EventSeason&) = delete;

  bool Bind() const;  // whether a season runs
  static void BindAll();

 private:
  void SendBonuses(const std::string& endedKey) const;
  void Change(const std::string& from, const std::string& to) const;

  Rules rules;
};

}  // namespace Tovalen

// A saved record that belongs to one season of an event, and begins anew with the next:
//
//   const EventSeason BingoSeason({.Event = EventEnum::Bingo,
//                                  .Key = []() -> auto& { return Record().SavedEventKey; },
//                                  .BeginAnew = [] { Record() = {}; }});
//
// It is bound by itself: at the start of play, on a new day and when the event's screen opens. A play asks once more:
//
//   if (!BingoSeason.Bind()) return;  // it is over
#pragma once

#include "data/enums/EventEnums.h"

namespace Tovalen {

class EventSeason {
 public:
  struct Rules {
    EventEnum Event;
    std::function<std::string&()> Key;  // of the season that the record is for; blank: of none yet
    std::function<void()> BeginAnew;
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
  Rules rules;
};

}  // namespace Tovalen

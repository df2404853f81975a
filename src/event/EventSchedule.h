// Which event runs when. An event is known by its key: what the player has done in it is kept under that, so that a new
// season starts anew. All times are those of the server's clock.
#pragma once

#include "data/enums/EventEnums.h"

namespace Tovalen {

struct EventInfo;

struct EventInfoSystem {
  using Entry = std::pair<std::string, const EventInfo*>;  // the key, and its row

  static const EventInfo* GetEventInfoByKey(std::string_view eventKey);

  // Of each kind the first row that runs now counts. When none does, it is the first of the table.
  static Entry GetEventInfoPair(EventEnum eventType);
  static bool IsPlayingEventInfo(const EventInfo* info);
  static std::string GetPlayEventKeyOrNull(EventEnum eventType);  // empty when none runs

  // Events with a tab in the events window.
  static bool IsInventoryContentAvailable(const EventInfo* info);  // it runs, and its page has something left
  static std::vector<Entry> GetPlayingInventoryEventList(std::string_view openEventKey = {});  // an open event stays
  static bool IsValidInventoryEventKey(std::string_view eventKey);
  static bool IsAnyInventoryEventPlaying();

  // What runs or is still to come, in the order in which it begins; not what is always there.
  static std::vector<Entry> GetUnfinishedEventList();
};

struct EventCheckSystem {
  static bool IsPlayingEvent(EventEnum eventType) { return !EventInfoSystem::GetPlayEventKeyOrNull(eventType).empty(); }
};

}  // namespace Tovalen

// The escape room: a day's free keys and then bought ones open doors. Eleven hide treasures, one leads out, to the next level
// and its twelve shut doors.
#pragma once

#include "item/ItemAmounts.h"
#include "progress/Tries.h"

namespace Tovalen {

class EventSeason;
struct ClaimTrack;

extern const EventSeason EscapeRoomSeason;
extern const ClaimTrack EscapeRoomLevelRewards;

// Doors count from 0, row by row. None of these changes anything.
struct EventEscapeRoomCheckSystem {
  static Tries GetDoors();  // those that can be opened today
  static bool IsBoardOpen(int door);  // also where there is none
  static bool IsBoardLevelMax();  // all doors stay shut
  static bool IsPossiblePlay();  // it runs, and a door can be opened and paid
  static std::string GetExitPackKey(int level);
};

struct EscapeRoomFind {
  int Door = -1;  // none: nothing has changed, and the player was told why
  bool IsExit = false;
  ItemAmounts Won;
};

struct EventEscapeRoomRecordSystem {
  static bool OnPrepare();  // whether it runs; if so, there are doors
  // Paid, given and saved. With the exit's prize the next level is there.
  static EscapeRoomFind OnOpenDoor(int door);
};

}  // namespace Tovalen

// What the player is asked or told while the game is loaded. Each question ends when the player goes on; the other way
// out is to quit the game. One that was closed without an answer comes back.
#pragma once

#include "engine/DateTime.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

Routine AskToTryAgain();                     // the servers can't be reached
Routine AskForServerCopy(DateTime savedAt);  // to go on from the servers' copy, which is newer
Routine WarnOfDeviceChanges();
Routine TellToQuit(std::string_view textKey);  // never ends

}  // namespace Tovalen

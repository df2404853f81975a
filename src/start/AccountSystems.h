// What the start of the game looks at before it lets a player in, and what it notes down of the player's day.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

// Tells that the device has no way to the servers, and ends when it has one.
class NetworkCheckSystem {
 public:
  static Routine OnCheckNetworkConnectedAndStop();
};

// The servers may be closed; those on the white list play all the same. Ends when the player may go on.
class GameConnectionSystem {
 public:
  static Routine OnWaitConnectionCheck();
};

// The servers name the oldest versions that they let in. Ends when this one is new enough.
class MarketVersionSystem {
 public:
  static Routine OnWaitMarketVersionCheck();
};

class FirstUserSystem {
 public:
  static bool IsFirstUser();  // the player has never been in play
  static void OnSetFirstUserData();
};

class LogOnUserSystem {
 public:
  static void OnSetLogOnUserData();
};

}  // namespace Tovalen

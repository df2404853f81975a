// What the start of the game looks at before it lets a player in, and what it notes down of the player's day.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

// The servers may be closed; those on the white list play all the same. Ends when the player may go on.
class GameConnectionSystem {
 public:
  Routine OnWaitConnectionCheck();
};

// The servers name the oldest versions that they let in. Ends when this one is new enough.
class MarketVersionSystem {
 public:
  Routine OnWaitMarketVersionCheck();
};

class FirstUserSystem {
 public:
  bool IsFirstUser() const;  // the player has never been in play
  void OnSetFirstUserData();
};

class LogOnUserSystem {
 public:
  void OnSetLogOnUserData();
};

// Words that names and chat may not hold.
class StringFilterSystem {
 public:
  bool IsStringFilterPassTrue(std::string_view text) const;
};

}  // namespace Tovalen

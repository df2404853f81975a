// Asks the servers for their time, by which the game's clock goes (GetDataRealTime.ServerDateTime). Without an answer
// the game would go by a wrong clock: after three failures in a row it stands still and asks the player, who may sleep: then
// it tries again by itself.
#pragma once

#include "engine/Action.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class ServerServerTimeSystem {
 public:
  // Ends with the answer. While a request runs there is no second one: whoever asks then waits for the same answer.
  Routine OnSetServerTimeAndWait();

  Event Told;  // after each answer

 private:
  Routine Request();

  Routine serverCallHandle;
};

}  // namespace Tovalen

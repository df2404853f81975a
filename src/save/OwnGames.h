// The games of the signed-in player that lie on this device, one for each server that was played on. Those of other
// players wait beside them for their next sign-in.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct OwnGames {
  // The game that is played saves itself. Another one may have been left without a connection: the servers get it now.
  // False when one of them didn't arrive.
  static Routine SendOthers(bool& isDone);

  static void Delete();  // all of them

  // Under which name a player's file waits while somebody else plays.
  static std::string WaitingKey(const std::string& owner, const std::string& key);
};

}  // namespace Tovalen

// What the game servers say, and what they are told.
//
// The start of the game goes through some of these systems one after the other and awaits their routines. Each of those
// ends when the game can go on; until then there is a notice with a button whenever something fails.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class ServerEventLogSystem;
class ServerServerTimeSystem;

class ServerManager : public Singleton<ServerManager> {
 public:
  ServerManager();
  ~ServerManager() override;

  void OnInit();

  std::unique_ptr<ServerServerTimeSystem> ServerTimeSys;  // the clock that all rules go by
  std::unique_ptr<ServerEventLogSystem> EventLogSys;  // what the player does, for the operators
};

}  // namespace Tovalen

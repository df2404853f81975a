// Saving on the servers.
#pragma once

#include "data/Enums.h"
#include "engine/Action.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class ServerPlayerDataSaveSystem {
 public:
  // Sends the player's progress: at least a second after the last time, and one after the other. Of several that wait
  // only the last one is sent, and the actions of the others never run. The type says why, for the log.
  void Save(ServerSaveType saveType, std::string additionalParam = {}, Action onSuccess = {}, Action onError = {});

  bool IsComplete = true;  // nothing is on its way, delayed or queued
};

class ServerUserInfoSaveSystem {
 public:
  void Save();

  bool IsComplete = true;
};

}  // namespace Tovalen

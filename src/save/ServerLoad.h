// Fetching the servers' copies.
#pragma once

#include "engine/loop/Routine.h"
#include "save/SaveFormat.h"

namespace Tovalen {

struct PlayerData;
struct UserInfoData;

// A request ends only when the servers have answered. While they can't be reached, the player is asked to try again: to
// go on as if they had no copy could put an empty game in its place. What can't be used, or only in part, is
// kept under a name of its own.
class ServerPlayerDataLoadSystem {
 public:
  ServerPlayerDataLoadSystem();
  ~ServerPlayerDataLoadSystem();

  Routine LoadRequest();
  SavedCopy<PlayerData> Result;
};

class ServerUserInfoLoadSystem {
 public:
  ServerUserInfoLoadSystem();
  ~ServerUserInfoLoadSystem();

  Routine LoadRequest();
  SavedCopy<UserInfoData> Result;
};

}  // namespace Tovalen

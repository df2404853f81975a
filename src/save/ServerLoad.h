// Fetching the servers' copies.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct PlayerData;
struct UserInfoData;

// A request ends only when the servers have answered. While they can't be reached, the player is asked to try again: to
// go on as if they had no copy could put an empty game in its place.
class ServerPlayerDataLoadSystem {
 public:
  ServerPlayerDataLoadSystem();
  ~ServerPlayerDataLoadSystem();

  Routine LoadRequest();
  std::unique_ptr<PlayerData> Result;  // null when there is no copy, or none that this player could use
};

class ServerUserInfoLoadSystem {
 public:
  ServerUserInfoLoadSystem();
  ~ServerUserInfoLoadSystem();

  Routine LoadRequest();
  std::unique_ptr<UserInfoData> Result;
};

}  // namespace Tovalen

// How an account leaves this device. Both ways end the game; the next start begins with the login screen.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

// Only once the servers have all of the player's games: what lies on the device is deleted.
class UserLogoutSystem {
 public:
  static void OnStartLogout();

 private:
  static Routine Leave();
  static inline Routine leaving;
};

// For good. The player proves first who he is, as the service asks for it. If anything fails, all stays as it is.
class UserAccountRemoveSystem {
 public:
  static void OnStartAccountRemove();

 private:
  static Routine Remove();
  static Routine DeleteAccount(bool& isDeleted);
  static inline Routine removing;
};

}  // namespace Tovalen

// Signing in: first the identity, then the game account that belongs to it.
#pragma once

#include "data/enums/ServerEnums.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// Each routine here ends when the player is signed in, with DataManager.IsDoneLogin. Until then there is a notice with
// a button whenever something fails.
class UserLoginProcessSystem {
 public:
  static LoginEnum GetAutoLoginType();  // how the device signed in last; None: a new player
  static Routine OnLoginStart(LoginEnum type);
};

// A guest stays the same one on this device.
class UserFirebaseLoginByGuestSystem {
 public:
  static Routine OnStartLogin();
};

class UserPlayfabLoginAnonymousSystem {
 public:
  static Routine OnStartPlayfabAnonymouseLoginThenComplete(std::string customId);

  // Once an hour: a login doesn't last for ever, so it is renewed after ten hours.
  static void OnRetryPlayfabAnonymousLogin() { Renew(); }

 private:
  static Routine Renew();
};

}  // namespace Tovalen

// Signing in: first the identity, then the game account that belongs to it.
#pragma once

#include "data/Enums.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// Each routine here ends when the player is signed in, with DataManager.IsDoneLogin. Until then there is a notice with
// a button whenever something fails.
class UserLoginProcessSystem {
 public:
  LoginEnum GetAutoLoginType() const;  // how the device signed in last; None: a new player
  Routine OnLoginStart(LoginEnum type);
};

// A guest stays the same one on this device.
class UserFirebaseLoginByGuestSystem {
 public:
  Routine OnStartLogin();
};

class UserPlayfabLoginAnonymousSystem {
 public:
  Routine OnStartPlayfabAnonymouseLoginThenComplete(std::string customId);

  // Once an hour: a login doesn't last for ever, so it is renewed after ten hours.
  void OnRetryPlayfabAnonymousLogin() { Renew(); }

 private:
  Routine Renew();
};

}  // namespace Tovalen

// Signing in: first the identity, then the game account that belongs to it.
#pragma once

#include "data/enums/ServerEnums.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct IdentityUser;

// Each routine here ends with DataManager.IsDoneLogin, or without: then the player is to choose on the login screen.
class UserLoginProcessSystem {
 public:
  // How new players sign in. None: they are asked.
  static inline LoginEnum NewPlayer = LoginEnum::None;

  static LoginEnum GetAutoLoginType();  // how the device signed in last; None: a new player
  static Routine OnAutoLogin(LoginEnum type);  // without a question, if the identity still holds
  static Routine OnLoginStart(LoginEnum type);

  static std::string_view ProviderOf(LoginEnum type);  // empty for guests
  static void OnNoteOnDevice(LoginEnum type);  // signs in by itself at the next start

 private:
  static Routine OnProviderLogin(LoginEnum type);

  static inline LoginEnum chosen = LoginEnum::None;  // by the latest press
};

// A guest stays the same one on this device.
class UserFirebaseLoginByGuestSystem {
 public:
  static Routine OnStartLogin();
};

// Logs the game account in.
class UserPlayfabLoginAnonymousSystem {
 public:
  static Routine OnStartPlayfabAnonymouseLoginThenComplete(std::string customId);

  // Once an hour: a login doesn't last for ever, so it is renewed after ten hours.
  static void OnRetryPlayfabAnonymousLogin() { Renew(); }

 private:
  static Routine Renew();
};

}  // namespace Tovalen

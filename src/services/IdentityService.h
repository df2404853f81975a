// Who plays: the identity under which the device is signed in.
#pragma once

#include "services/Call.h"

namespace Tovalen {

// Those with whom players have accounts.
constexpr std::string_view GoogleProvider = "google.com";
constexpr std::string_view AppleProvider = "apple.com";

struct IdentityUser {
  std::string Id;
  std::string Email;
  std::string Name;
  std::vector<std::string> ProviderIds;  // none for a guest

  bool IsAnonymous() const { return ProviderIds.empty(); }
};

// Where a provider is named, it asks the player itself which account it is to be. Such a call may take minutes, and is
// absent when the player thinks better of it.
class IdentityService {
 public:
  virtual ~IdentityService() = default;

  // The user stays signed in when the game ends. Null when there is none, also when the account was removed elsewhere or
  // its owner told the provider to let the game in no longer.
  virtual const IdentityUser* CurrentUser() const = 0;

  // A guest who is signed in stays the same user, since all of the guest's progress hangs on the id.
  virtual Call<IdentityUser> SignInAnonymously() = 0;
  virtual Call<IdentityUser> SignIn(std::string_view providerId) = 0;

  // Gives the current user an account with the provider. The id stays. CredentialAlreadyInUse: it is somebody else's.
  virtual Call<IdentityUser> Link(std::string_view providerId) = 0;

  // For good, with all its accounts. RequiresRecentLogin: only after the player has just proved who he is.
  virtual Call<Done> DeleteUser() = 0;
  virtual Call<IdentityUser> Reauthenticate() = 0;  // UserMismatch: with another account

  virtual void SignOut() = 0;
};

}  // namespace Tovalen

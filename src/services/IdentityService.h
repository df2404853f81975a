// Who plays: the identity under which the device is signed in.
#pragma once

#include "services/Call.h"

namespace Tovalen {

struct IdentityUser {
  std::string Id;
  std::string Email;
  std::string Name;
  std::vector<std::string> ProviderIds;  // "google.com", "apple.com"; none for a guest

  bool IsAnonymous() const { return ProviderIds.empty(); }
};

class IdentityService {
 public:
  virtual ~IdentityService() = default;

  // The user stays signed in when the game ends. Null when there is none.
  virtual const IdentityUser* CurrentUser() const = 0;

  // A guest who is signed in stays the same user, since all of the guest's progress hangs on the id.
  virtual Call<IdentityUser> SignInAnonymously() = 0;

  virtual void SignOut() = 0;
};

}  // namespace Tovalen

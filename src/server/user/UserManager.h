// Who plays: signing in, and what is known of the account.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class AuthFlowLogBufferSystem;
class UserDuplicateSystem;

// Systems without state are called by name:
//   server/user/UserInfo.h
//     UserInfoCheckSystem: and tells it
//     UserInfoRecordSystem: notes down what the account did
//     UserTermSystem: whether the terms were agreed to
//   server/user/UserLogin.h
//     UserFirebaseLoginByGuestSystem: a guest needs no account
//     UserLoginProcessSystem: signs in the way that the player chose
//     UserPlayfabLoginAnonymousSystem: logs the game account in
class UserManager : public Singleton<UserManager> {
 public:
  UserManager();
  ~UserManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<AuthFlowLogBufferSystem> AuthFlowLogBufferSys;  // how far the start has come, for the event log
  const std::unique_ptr<UserDuplicateSystem> DuplicateSys;  // one account, one device at a time
};

}  // namespace Tovalen

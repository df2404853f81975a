// Who plays: signing in, and what is known of the account.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class AuthFlowLogBufferSystem;
class UserFirebaseLoginByGuestSystem;
class UserInfoCheckSystem;
class UserInfoRecordSystem;
class UserLoginProcessSystem;
class UserPlayfabLoginAnonymousSystem;
class UserTermSystem;

class UserManager : public Singleton<UserManager> {
 public:
  UserManager();
  ~UserManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<UserTermSystem> TermSys;  // whether the terms were agreed to
  std::unique_ptr<UserLoginProcessSystem> loginProcessSys;  // signs in the way that the player chose
  std::unique_ptr<UserPlayfabLoginAnonymousSystem> PlayfabLoginAnonymousSys;  // logs the game account in
  std::unique_ptr<UserInfoRecordSystem> InfoRecordSys;  // notes down what the account did
  std::unique_ptr<UserInfoCheckSystem> InfoCheckSys;  // and tells it
  std::unique_ptr<UserFirebaseLoginByGuestSystem> FirebaseLoginByGuestSys;
  std::unique_ptr<AuthFlowLogBufferSystem> AuthFlowLogBufferSys;  // how far the start has come, for the event log
};

}  // namespace Tovalen

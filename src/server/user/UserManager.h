// Who plays: signing in, and what is known of the account.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class AuthFlowLogBufferSystem;
class UserDuplicateSystem;

class UserManager : public Singleton<UserManager> {
 public:
  UserManager();
  ~UserManager() override;

  void OnInit();

  std::unique_ptr<AuthFlowLogBufferSystem> AuthFlowLogBufferSys;  // how far the start has come, for the event log
  const std::unique_ptr<UserDuplicateSystem> DuplicateSys;  // one account, one device at a time
};

}  // namespace Tovalen

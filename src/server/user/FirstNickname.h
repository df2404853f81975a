// Names the account: a new one gets a name that nobody has, which the player can change later.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

class ServerFirstNicknameSystem {
 public:
  static Routine OnWaitSetFirstNickname();
  static std::string GetRandomNickname();

  static void OnSetServerNicknameToUserInfo();  // the name that the servers told at the login
};

}  // namespace Tovalen

// Names the account: a new one gets a name that nobody has, which the player can change later.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

class ServerFirstNicknameSystem {
 public:
  static Routine OnWaitSetFirstNickname();
  static std::string GetRandomNickname();

  // The name that the servers told at the login. Another one than before is ServerNicknameChangeSystem's.
  static void OnSetServerNicknameToUserInfo();
};

}  // namespace Tovalen

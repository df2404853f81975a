// Gives a guest an account with a provider, by which the game is found again on any device. The player stays the same one.
#pragma once

#include "data/enums/ServerEnums.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// Why an account wasn't linked.
NAMED_ENUM(LoginConnectFailEnum, None, ConnectCancel, ConnectFailed)

class UserGuestAccountConnectSystem {
 public:
  // Ends when the player has been told how it went. Only guests can be linked.
  static Routine OnAccountConnectProcess(LoginEnum type);

 private:
  static void OnSuccessConnectCompleteProcess(LoginEnum type);
  static void OnConnectLoginCancelAndNotice(LoginConnectFailEnum reason);
};

}  // namespace Tovalen

// How the game account was signed in. Not saved.
#pragma once

#include "services/PlayerService.h"

namespace Tovalen {

struct PlayfabContainer {
  std::optional<LoginResult> LoginResultUse;  // none before the first sign-in
  std::string PlayerEntityId;
};

}  // namespace Tovalen

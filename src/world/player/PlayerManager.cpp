#include "world/player/PlayerManager.h"

#include "world/player/PlayerLife.h"

namespace Tovalen {

PlayerManager::PlayerManager() = default;
PlayerManager::~PlayerManager() = default;

void PlayerManager::OnInit() {
  PlayerLevelSys = std::make_unique<PlayerLevelSystem>();
  IsDone = true;
}

}  // namespace Tovalen

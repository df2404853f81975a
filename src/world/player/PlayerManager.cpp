#include "world/player/PlayerManager.h"

#include "world/WorldHpBar.h"
#include "world/player/PlayerLife.h"

namespace Tovalen {

PlayerManager::PlayerManager() = default;
PlayerManager::~PlayerManager() = default;

void PlayerManager::OnInit() {
  PlayerLevelSys = std::make_unique<PlayerLevelSystem>();
  WorldHpBarSys = std::make_unique<PlayerWorldHpBarSystem>();
  IsDone = true;
}

}  // namespace Tovalen

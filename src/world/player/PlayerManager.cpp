#include "world/player/PlayerManager.h"

#include "item/ItemManager.h"
#include "world/player/PlayerLife.h"

namespace Tovalen {

namespace {

// Points are never owned; they become something at once.
void AddPoints(std::string_view itemKey, int64_t amount) {
  if (itemKey == "Item_Exp") PlayerManager::GetInstance().PlayerLevelSys->OnAddExpAndLevelUpCheck(amount);
}

}  // namespace

PlayerManager::PlayerManager() = default;
PlayerManager::~PlayerManager() = default;

void PlayerManager::OnInit() {
  PlayerLevelSys = std::make_unique<PlayerLevelSystem>();
  ItemManager::GetInstance().KindSys.OnAddKind({ItemTypeEnum::Point}, {.Add = &AddPoints});
  IsDone = true;
}

}  // namespace Tovalen

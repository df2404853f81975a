#include "world/player/PlayerManager.h"

#include "common/hub/UpdateManager.h"
#include "item/ItemManager.h"
#include "world/WorldManager.h"
#include "world/partner/PartnerEntity.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerLife.h"
#include "world/player/PlayerSpawn.h"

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
  UpdateManager::GetInstance().LookChangeEvent.Add([] {
    if (PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt) PlayerSkinEquipSystem::OnEquip(*hero);
  });
  UpdateManager::GetInstance().PartyChangeEvent.Add(&PartnerSpawnSystem::OnPartyChange);
}

}  // namespace Tovalen

#include "growth/GrowthItems.h"

#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "data/records/InventoryRecords.h"
#include "item/ItemManager.h"

namespace Tovalen {
namespace {

// Owning it makes the player stronger.
void Strengthen(std::string_view) {
  UpdateManager::GetInstance().BattleDataUpdateSys->OnRequestBattleDataAndPowerUpdate(true);
}

}  // namespace

void AddGrowthItemKinds() {
  ItemKindSystem& kinds = ItemManager::GetInstance().KindSys;
  kinds.OnAddKind({ItemTypeEnum::Artifact}, CountedItems{.Inventory = &PlayerInventoryData::ArtifactInventoryDic,
                                                         .OnFirstGain = &Strengthen,
                                                         .UseName = "OnUseInArtifactInventory"});
  kinds.OnAddKind({ItemTypeEnum::Dragon}, CountedItems{.Inventory = &PlayerInventoryData::DragonInventoryDic,
                                                       .OnFirstGain = &Strengthen,
                                                       .UseName = "[Dragon-Record] OnUseDragonFromInventory"});
  kinds.OnAddKind({ItemTypeEnum::Skin}, CountedItems{.Inventory = &PlayerInventoryData::SkinInventoryDic,
                                                     .OnFirstGain = &Strengthen,
                                                     .UseName = "OnUseInSkinInventory"});
  ItemKind weaponSkin =
      CountedItems{.Inventory = &PlayerInventoryData::SkinWeaponInventoryDic, .OnFirstGain = &Strengthen};
  weaponSkin.Use = nullptr;
  kinds.OnAddKind({ItemTypeEnum::WeaponSkin}, weaponSkin);
}

}  // namespace Tovalen

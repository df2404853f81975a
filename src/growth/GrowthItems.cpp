#include "growth/GrowthItems.h"

#include "common/hub/UpdateManager.h"
#include "data/records/InventoryRecords.h"
#include "item/ItemManager.h"
#include "server/EventLog.h"
#include "skin/Skin.h"

namespace Tovalen {
namespace {

// Owning it makes the player stronger.
void Strengthen(std::string_view) {
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
}

void MeetDragon(std::string_view dragonKey) {
  Strengthen(dragonKey);
  ServerEventLogSystem::OnPetGetLog(dragonKey, NameOf(ItemTypeEnum::Dragon));
}

std::string StatKeyOfSkin(std::string_view itemKey) {
  const auto skin = SkinInfoSystem::FindSkin(itemKey);
  return skin ? skin->StatKey : "";
}

}  // namespace

void AddGrowthItemKinds() {
  ItemKindSystem& kinds = ItemManager::GetInstance().KindSys;
  kinds.OnAddKind({ItemTypeEnum::Artifact}, CountedItems{.Inventory = &PlayerInventoryData::ArtifactInventoryDic,
                                                         .OnFirstGain = &Strengthen,
                                                         .UseName = "OnUseInArtifactInventory"});
  kinds.OnAddKind({ItemTypeEnum::Dragon}, CountedItems{.Inventory = &PlayerInventoryData::DragonInventoryDic,
                                                       .OnFirstGain = &MeetDragon,
                                                       .UseName = "[Dragon-Record] OnUseDragonFromInventory"});
  kinds.OnAddKind({ItemTypeEnum::Heroine}, CountedItems{.Inventory = &PlayerInventoryData::HeroineInventoryDic,
                                                        .FirstLevel = 1,
                                                        .OnFirstGain = &Strengthen});
  ItemKind skin = CountedItems{.Inventory = &PlayerInventoryData::SkinInventoryDic,
                               .OnFirstGain = &Strengthen,
                               .UseName = "OnUseInSkinInventory"};
  skin.GetStatKey = &StatKeyOfSkin;
  kinds.OnAddKind({ItemTypeEnum::Skin}, skin);
  ItemKind weaponSkin =
      CountedItems{.Inventory = &PlayerInventoryData::SkinWeaponInventoryDic, .OnFirstGain = &Strengthen};
  weaponSkin.Use = nullptr;
  weaponSkin.GetStatKey = &StatKeyOfSkin;
  kinds.OnAddKind({ItemTypeEnum::WeaponSkin}, weaponSkin);
}

}  // namespace Tovalen

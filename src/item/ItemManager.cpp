#include "item/ItemManager.h"

#include "common/hub/UpdateManager.h"
#include "common/items/GetItemInfo.h"
#include "data/records/InventoryRecords.h"
#include "item/ItemInventory.h"

namespace Tovalen {
namespace {

// Owning it makes the player stronger.
void StrengthenAndShow(std::string_view itemKey) {
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  if (GetItemInfo::GetClassGrade(itemKey) > 6) ItemContainerRecordSystem::OnAddHighGradeItem(itemKey);
}

}  // namespace

void ItemManager::OnInit() {
  using enum ItemTypeEnum;
  const CountedItems bag{.Inventory = &PlayerInventoryData::ItemInventoryDic,
                         .OnFirstGain = [](std::string_view) { ItemAdPassSystem::OnCheckSetAdPass(); }};
  KindSys.OnAddKind({Inventory, RandomBox, EnchantStone, MonsterMaterial, SkillStone, PieceBox, ChoiceBox, Bundle},
                    bag);
  KindSys.OnAddKind({Weapon, Ring, Necklace, Bracelet},
                    CountedItems{.Inventory = &PlayerInventoryData::EquipmentInventoryDic,
                                 .FirstLevel = 1,
                                 .OnFirstGain = &StrengthenAndShow,
                                 .UseName = "OnUseInEquipmentInventory"});
}

}  // namespace Tovalen

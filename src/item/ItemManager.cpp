#include "item/ItemManager.h"

#include "common/hub/UpdateManager.h"
#include "common/items/GetItemInfo.h"
#include "data/records/InventoryRecords.h"
#include "item/ItemInventory.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

// Owning it makes the player stronger.
void StrengthenAndShow(std::string_view itemKey) {
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  const int grade = GetItemInfo::GetClassGrade(itemKey);
  if (grade <= 6) return;
  ItemContainerRecordSystem::OnAddHighGradeItem(itemKey);
  ServerEventLogSystem::OnEquipmentGrade7OverNewLog(itemKey, grade);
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

#include "item/ItemKinds.h"

#include "common/CustomLog.h"
#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/items/GetItemInfo.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "engine/Number.h"
#include "item/ItemInventory.h"
#include "world/player/PlayerLife.h"
#include "world/player/PlayerManager.h"

namespace Tovalen {
namespace {

using Rows = Dic<std::string, ItemInventoryData>;

// Items that are only counted: one row for each key, which stays when it is used up.
struct CountedItems {
  Rows PlayerInventoryData::*Inventory;
  std::string_view MissingFault;  // what is logged when something is used that was never owned
  int FirstLevel = 0;
  void (*OnFirstGain)(std::string_view itemKey) = nullptr;

  Rows& All() const { return GetData::PlayerInventoryData().*Inventory; }

  void Add(std::string_view itemKey, int64_t amount) const {
    ItemInventoryData* row = Find(itemKey);
    if (!row) {
      row = &All()[itemKey];
      row->ItemKey = itemKey;
      row->Level = FirstLevel;
    }
    row->Amount = SaturatingAdd(row->Amount, amount);
    if (row->IsGet) return;
    row->IsGet = true;
    if (OnFirstGain) OnFirstGain(itemKey);
  }

  ItemInventoryData* Find(std::string_view itemKey) const { return All().Find(itemKey); }

  void Use(std::string_view itemKey, int64_t amount) const {
    ItemInventoryData* row = Find(itemKey);
    if (!row) return CustomLog::ErrorStop(std::string(MissingFault) + " Fault Key itemKey : " + std::string(itemKey));
    if (row->Amount < amount) return Alert::FlowNotice::Key("Lang_Ability_Inventory_UI_Not_Enough_Item");
    row->Amount -= amount;
  }
};

// Owning it makes the player stronger.
void Strengthen(std::string_view) {
  UpdateManager::GetInstance().BattleDataUpdateSys->OnRequestBattleDataAndPowerUpdate(true);
}

void StrengthenAndShow(std::string_view itemKey) {
  Strengthen(itemKey);
  if (GetItemInfo::GetClassGrade(itemKey) > 6) ItemContainerRecordSystem::OnAddHighGradeItem(itemKey);
}

void AddPoints(std::string_view itemKey, int64_t amount) {
  if (itemKey == "Item_Exp") PlayerManager::GetInstance().PlayerLevelSys->OnAddExpAndLevelUpCheck(amount);
}

Dic<ItemTypeEnum, ItemKind> MakeKinds() {
  Dic<ItemTypeEnum, ItemKind> kinds;
  const auto put = [&](const CountedItems& items, std::initializer_list<ItemTypeEnum> types) {
    for (const ItemTypeEnum type : types) {
      kinds[type] = {.Add = [items](std::string_view itemKey, int64_t amount) { items.Add(itemKey, amount); },
                     .Find = [items](std::string_view itemKey) { return items.Find(itemKey); },
                     .Use = [items](std::string_view itemKey, int64_t amount) { items.Use(itemKey, amount); }};
    }
  };
  using enum ItemTypeEnum;
  put({&PlayerInventoryData::ItemInventoryDic, "Use Item"},
      {Inventory, Point, RandomBox, EnchantStone, MonsterMaterial, SkillStone, PieceBox, ChoiceBox, Bundle, Material});
  put({&PlayerInventoryData::EquipmentInventoryDic, "OnUseInEquipmentInventory", 1, StrengthenAndShow},
      {Weapon, Ring, Necklace, Bracelet});
  put({&PlayerInventoryData::ArtifactInventoryDic, "OnUseInArtifactInventory", 0, Strengthen}, {Artifact});
  put({&PlayerInventoryData::SkillInventoryDic, "OnUseInSkillInventory", 1}, {ActiveSkill});
  put({&PlayerInventoryData::SkinInventoryDic, "OnUseInSkinInventory", 0, Strengthen}, {Skin});
  put({&PlayerInventoryData::SkinWeaponInventoryDic, "", 0, Strengthen}, {WeaponSkin});

  kinds[Point].Add = AddPoints;
  kinds[Point].Use = nullptr;
  kinds[Material].Add = nullptr;
  kinds[WeaponSkin].Use = nullptr;
  return kinds;
}

}  // namespace

const ItemKind& ItemKindOf(ItemTypeEnum type) {
  static const Dic<ItemTypeEnum, ItemKind> kinds = MakeKinds();
  static const ItemKind none;
  const ItemKind* kind = kinds.Find(type);
  return kind ? *kind : none;
}

}  // namespace Tovalen

// What the player owns.
#pragma once

#include "data/enums/ItemEnums.h"
#include "data/records/ItemRecords.h"

namespace Tovalen {

// One piece of partner gear. Pieces are not counted: each has its own key.
struct PartnerGearInventoryData {
  std::string ItemKey;
  ObscuredInt GearEnchantLevel;
  ItemTypeEnum PartnerGearItemType = ItemTypeEnum::None;
  std::string EquippedPartnerKey;  // empty when nobody wears it
  FIELDS(PartnerGearInventoryData, ItemKey, GearEnchantLevel, PartnerGearItemType, EquippedPartnerKey)
};

struct HerbTraitInventoryData {
  ObscuredInt Level;
  FIELDS(HerbTraitInventoryData, Level)
};

// All inventories, by item key. Rows stay when they are used up, with amount 0.
struct PlayerInventoryData {
  Dic<std::string, ItemInventoryData> ArtifactInventoryDic;
  Dic<std::string, ItemInventoryData> EquipmentInventoryDic;
  Dic<std::string, ItemInventoryData> DragonInventoryDic;
  Dic<std::string, ItemInventoryData> ItemInventoryDic;  // currencies, tickets, stones, boxes, materials, maps
  Dic<std::string, ItemInventoryData> PartnerInventoryDic;
  Dic<std::string, PartnerGearInventoryData> PartnerGearInventoryDic;
  Dic<std::string, ItemInventoryData> SkillInventoryDic;
  Dic<std::string, ItemInventoryData> SkinInventoryDic;
  Dic<std::string, ItemInventoryData> SkinWeaponInventoryDic;
  Dic<std::string, HerbTraitInventoryData> HerbTraitInventoryDic;
  Dic<std::string, ItemInventoryData> HeroineInventoryDic;
  FIELDS(PlayerInventoryData, ArtifactInventoryDic, EquipmentInventoryDic, DragonInventoryDic, ItemInventoryDic,
         PartnerInventoryDic, PartnerGearInventoryDic, SkillInventoryDic, SkinInventoryDic, SkinWeaponInventoryDic,
         HerbTraitInventoryDic, HeroineInventoryDic)
};

}  // namespace Tovalen

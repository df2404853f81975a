// Costumes of the player and of partners, and skins of weapons.
#pragma once

#include "data/enums/ItemEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

NAMED_ENUM(SkinInventoryShowEnum, Show, None)
NAMED_ENUM(SkinPayEnum, None, Maker)

// A costume: the picture of the whole body, and its faces.
struct SkinInfo {
  int Index_No = 0;
  SkinInventoryShowEnum Inventory_Show_Type{};
  GlowUiShowEnum Show_Glow{};
  StatKey Stat_Key;
  int Bonus_Point = 0;
  SkinPayEnum Pay_Type{};
  PictureKey Parts_Body;
  PictureKey Expression_Attack;
  PictureKey Expression_Skill;
  FIELDS(SkinInfo, Index_No, Inventory_Show_Type, Show_Glow, Stat_Key, Bonus_Point, Pay_Type, Parts_Body,
         Expression_Attack, Expression_Skill)
  MAY_BE_BLANK(Inventory_Show_Type, Show_Glow, Stat_Key, Bonus_Point, Pay_Type)
};

struct PartnerSkinInfo {
  PictureKey Parts_Body;
  FIELDS(PartnerSkinInfo, Parts_Body)
};

struct SkinBonusInfo {
  int Bonus_Amount = 0;
  StatKey Stat_Key;
  FIELDS(SkinBonusInfo, Bonus_Amount, Stat_Key)
  MAY_BE_BLANK(Stat_Key)
};

struct SkinMakerInfo {
  int Level_Condition = 0;
  PackKey Recipe_Pack_Key;
  ItemKey Quick_Link_Item_Key;
  FIELDS(SkinMakerInfo, Level_Condition, Recipe_Pack_Key, Quick_Link_Item_Key)
  MAY_BE_BLANK(Quick_Link_Item_Key)
};

struct SkinWeaponInfo {
  int Index_No = 0;
  GlowUiShowEnum Show_Glow{};
  StatKey Stat_Key;
  int Bonus_Point = 0;
  SkinPayEnum Pay_Type{};
  FIELDS(SkinWeaponInfo, Index_No, Show_Glow, Stat_Key, Bonus_Point, Pay_Type)
  MAY_BE_BLANK(Show_Glow, Pay_Type)
};

struct SkinSTO {
  static const SkinSTO& GetInstance();
  static constexpr std::string_view DefaultCostume = "Item_Skin_Player_Default";

  Dic<ItemKey, SkinInfo> SkinDic;
  Dic<int, SkinBonusInfo> SkinBonusInfoDic;
  Dic<ItemKey, SkinMakerInfo> SkinMakerInfoDic;
  Dic<ItemKey, SkinWeaponInfo> SkinWeaponInfoDic;
  Dic<std::string, PartnerSkinInfo> PartnerSkinDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(SkinSTO, SkinDic, SkinBonusInfoDic, SkinMakerInfoDic, SkinWeaponInfoDic, PartnerSkinDic)
};

}  // namespace Tovalen

// Costumes of the player and of partners, and skins of weapons.
#pragma once

#include "data/enums/ItemEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

NAMED_ENUM(SkinInventoryShowEnum, Show, None)
NAMED_ENUM(SkinPayEnum, None, Maker)

// A costume, part by part: names of pictures.
struct SkinInfo {
  int Index_No = 0;
  SkinInventoryShowEnum Inventory_Show_Type{};
  GlowUiShowEnum Show_Glow{};
  StatKey Stat_Key;
  int Bonus_Point = 0;
  SkinPayEnum Pay_Type{};
  PictureKey Parts_Tail;
  PictureKey Parts_Back;
  PictureKey Parts_Back_2;
  PictureKey Parts_Body;
  PictureKey Parts_BodyArmor;
  PictureKey Parts_Hair;
  PictureKey Parts_Hair_Back;
  PictureKey Parts_Head;
  PictureKey Parts_Eyes;
  PictureKey Parts_Glasses;
  PictureKey Parts_L_Arm;
  PictureKey Parts_L_Weapon;
  PictureKey Parts_L_Shield;
  PictureKey Parts_R_Arm;
  PictureKey Parts_R_Weapon;
  PictureKey Parts_R_Shield;
  PictureKey Parts_R_Foot;
  PictureKey Parts_L_Foot;
  PictureKey Expression_Attack;
  PictureKey Expression_Skill;
  FIELDS(SkinInfo, Index_No, Inventory_Show_Type, Show_Glow, Stat_Key, Bonus_Point, Pay_Type, Parts_Tail, Parts_Back,
         Parts_Back_2, Parts_Body, Parts_BodyArmor, Parts_Hair, Parts_Hair_Back, Parts_Head, Parts_Eyes, Parts_Glasses,
         Parts_L_Arm, Parts_L_Weapon, Parts_L_Shield, Parts_R_Arm, Parts_R_Weapon, Parts_R_Shield, Parts_R_Foot,
         Parts_L_Foot, Expression_Attack, Expression_Skill)
};

struct SkinBonusInfo {
  int Bonus_Amount = 0;
  StatKey Stat_Key;
  FIELDS(SkinBonusInfo, Bonus_Amount, Stat_Key)
};

struct SkinMakerInfo {
  int Level_Condition = 0;
  PackKey Recipe_Pack_Key;
  ItemKey Quick_Link_Item_Key;
  FIELDS(SkinMakerInfo, Level_Condition, Recipe_Pack_Key, Quick_Link_Item_Key)
};

struct SkinWeaponInfo {
  int Index_No = 0;
  GlowUiShowEnum Show_Glow{};
  StatKey Stat_Key;
  int Bonus_Point = 0;
  SkinPayEnum Pay_Type{};
  FIELDS(SkinWeaponInfo, Index_No, Show_Glow, Stat_Key, Bonus_Point, Pay_Type)
};

struct SkinSTO {
  static const SkinSTO& GetInstance();

  Dic<ItemKey, SkinInfo> SkinDic;
  Dic<int, SkinBonusInfo> SkinBonusInfoDic;
  Dic<ItemKey, SkinMakerInfo> SkinMakerInfoDic;
  Dic<ItemKey, SkinWeaponInfo> SkinWeaponInfoDic;
  Dic<std::string, SkinInfo> PartnerSkinDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(SkinSTO, SkinDic, SkinBonusInfoDic, SkinMakerInfoDic, SkinWeaponInfoDic, PartnerSkinDic)
};

}  // namespace Tovalen

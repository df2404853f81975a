// Costumes of the player and of partners, and skins of weapons.
#pragma once

#include "data/enums/ItemEnums.h"
#include "engine/data/Record.h"

namespace Tovalen {

NAMED_ENUM(SkinInventoryShowEnum, Show, None)
NAMED_ENUM(SkinPayEnum, None, Maker)

// A costume, part by part: names of pictures.
struct SkinInfo {
  int Index_No = 0;
  SkinInventoryShowEnum Inventory_Show_Type{};
  GlowUiShowEnum Show_Glow{};
  std::string Stat_Key;
  int Bonus_Point = 0;
  SkinPayEnum Pay_Type{};
  std::string Parts_Tail;
  std::string Parts_Back;
  std::string Parts_Back_2;
  std::string Parts_Body;
  std::string Parts_BodyArmor;
  std::string Parts_Hair;
  std::string Parts_Hair_Back;
  std::string Parts_Head;
  std::string Parts_Eyes;
  std::string Parts_Glasses;
  std::string Parts_L_Arm;
  std::string Parts_L_Weapon;
  std::string Parts_L_Shield;
  std::string Parts_R_Arm;
  std::string Parts_R_Weapon;
  std::string Parts_R_Shield;
  std::string Parts_R_Foot;
  std::string Parts_L_Foot;
  std::string Expression_Attack;
  std::string Expression_Skill;
  FIELDS(SkinInfo, Index_No, Inventory_Show_Type, Show_Glow, Stat_Key, Bonus_Point, Pay_Type, Parts_Tail, Parts_Back,
         Parts_Back_2, Parts_Body, Parts_BodyArmor, Parts_Hair, Parts_Hair_Back, Parts_Head, Parts_Eyes, Parts_Glasses,
         Parts_L_Arm, Parts_L_Weapon, Parts_L_Shield, Parts_R_Arm, Parts_R_Weapon, Parts_R_Shield, Parts_R_Foot,
         Parts_L_Foot, Expression_Attack, Expression_Skill)
};

struct SkinBonusInfo {
  int Bonus_Amount = 0;
  std::string Stat_Key;
  FIELDS(SkinBonusInfo, Bonus_Amount, Stat_Key)
};

struct SkinMakerInfo {
  int Level_Condition = 0;
  std::string Recipe_Pack_Key;
  std::string Quick_Link_Item_Key;
  FIELDS(SkinMakerInfo, Level_Condition, Recipe_Pack_Key, Quick_Link_Item_Key)
};

struct SkinWeaponInfo {
  int Index_No = 0;
  GlowUiShowEnum Show_Glow{};
  std::string Stat_Key;
  int Bonus_Point = 0;
  SkinPayEnum Pay_Type{};
  FIELDS(SkinWeaponInfo, Index_No, Show_Glow, Stat_Key, Bonus_Point, Pay_Type)
};

struct SkinSTO {
  static const SkinSTO& GetInstance();

  Dic<std::string, SkinInfo> SkinDic;
  Dic<int, SkinBonusInfo> SkinBonusInfoDic;
  Dic<std::string, SkinMakerInfo> SkinMakerInfoDic;
  Dic<std::string, SkinWeaponInfo> SkinWeaponInfoDic;
  Dic<std::string, SkinInfo> PartnerSkinDic;
  FIELDS(SkinSTO, SkinDic, SkinBonusInfoDic, SkinMakerInfoDic, SkinWeaponInfoDic, PartnerSkinDic)
};

}  // namespace Tovalen

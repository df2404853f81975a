// Partners who fight beside the hero: their stars, what they wear, and what they give each other.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/enums/ItemEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

struct PartnerInfo {
  int Sort_Index = 0;
  int Start_Star_Tier = 0;
  ElementalEnum Elemental_Type{};
  bool Is_Show = false;
  KeyOf<"SkinSTO.PartnerSkinDic"> Skin_Key;
  StatKey Equip_Stat_Key;
  StatKey Endowment_Stat_Key;
  double Need_Level_Up_Start_Per = 0;
  double Need_Level_Up_Upgrade_Per = 0;
  ItemKey Piece_Item_Key;
  FreeKey Star_Upgrade_Key;
  float Partner_Size = 0;
  std::vector<SoundKey> Sound_Key_List;
  FIELDS(PartnerInfo, Sort_Index, Start_Star_Tier, Elemental_Type, Is_Show, Skin_Key, Equip_Stat_Key,
         Endowment_Stat_Key, Need_Level_Up_Start_Per, Need_Level_Up_Upgrade_Per, Piece_Item_Key, Star_Upgrade_Key,
         Partner_Size, Sound_Key_List)
  MAY_BE_BLANK(Sound_Key_List)
};

// One star of all partners with this key. The row of the first star also tells how many pieces make the partner.
struct PartnerStarUpgradeRowData {
  FreeKey Star_Upgrade_Key;
  int Now_Star = 0;
  int64_t Next_Star_Need_Piece = 0;
  int Level_Max_Limited = 0;
  StatKey Star_Upgrade_Stat_Key;
  FIELDS(PartnerStarUpgradeRowData, Star_Upgrade_Key, Now_Star, Next_Star_Need_Piece, Level_Max_Limited,
         Star_Upgrade_Stat_Key)
};

// Each level past the tenth star, for all partners.
struct PartnerTranscendenceRowData {
  int Transcendence_Level = 0;
  int Required_Current_Level = 0;
  int Next_Level_Max = 0;
  int64_t Need_Partner_Piece = 0;
  ItemKey Need_Item_Key_1;
  int64_t Need_Item_Amount_1 = 0;
  ItemKey Need_Item_Key_2;
  int64_t Need_Item_Amount_2 = 0;
  double Transcendence_Power_Multiplier = 0;
  StatKey Transcendence_Stat_Key;
  FIELDS(PartnerTranscendenceRowData, Transcendence_Level, Required_Current_Level, Next_Level_Max, Need_Partner_Piece,
         Need_Item_Key_1, Need_Item_Amount_1, Need_Item_Key_2, Need_Item_Amount_2, Transcendence_Power_Multiplier,
         Transcendence_Stat_Key)
};

// One step of what all partners grow by together.
struct PartnerEnhanceInfo {
  int Step_Level = 0;
  int Enhance_Max_Level = 0;
  ItemKey Upgrade_Need_Item_Key;
  double Upgrade_Need_Amount_Per = 0;
  double Damage_Level_Per = 0;
  double Hp_Level_Per = 0;
  double Critical_Damage_Level_Per = 0;
  FIELDS(PartnerEnhanceInfo, Step_Level, Enhance_Max_Level, Upgrade_Need_Item_Key, Upgrade_Need_Amount_Per,
         Damage_Level_Per, Hp_Level_Per, Critical_Damage_Level_Per)
  ABOVE_ZERO(Enhance_Max_Level)
};

// So many partners of one element help each other.
struct PartnerRaceBuffInfo {
  ElementalEnum Race_Type{};
  int Race_Equip_Condition = 0;
  StatKey Race_Buff_Stat_Key;
  FIELDS(PartnerRaceBuffInfo, Race_Type, Race_Equip_Condition, Race_Buff_Stat_Key)
};

// So many elements side by side help, too.
struct PartnerRaceDiversityBuffInfo {
  int Diversity_Race_Count = 0;
  StatKey Race_Buff_Stat_Key;
  FIELDS(PartnerRaceDiversityBuffInfo, Diversity_Race_Count, Race_Buff_Stat_Key)
};

// A group of partners that can be sent out.
struct PartnerFormationInfo {
  int Formation_Number = 0;
  int Unlock_Promotion_Level = 0;
  int Max_Partner_Slot = 0;
  FIELDS(PartnerFormationInfo, Formation_Number, Unlock_Promotion_Level, Max_Partner_Slot)
};

struct PartnerSettingInfo {
  ItemKey Partner_Level_Up_Item_Key;
  int Max_Partner_Equip_Count = 0;
  int Equip_Slot_Stage_Level_Condition_1 = 0;
  int Equip_Slot_Stage_Level_Condition_2 = 0;
  int Equip_Slot_Stage_Level_Condition_3 = 0;
  int Equip_Slot_Stage_Level_Condition_4 = 0;
  int Equip_Slot_Stage_Level_Condition_5 = 0;
  TextKey Bonus_Title_Language_Key;
  int Bonus_Need_Gacha_Count = 0;
  PackKey Bonus_Reward_Pack_Key;
  int Max_Partner_Gear_Inventory_Count = 0;
  int Transcendence_Max_Open_Level = 0;
  double Cheer_Damage_Per = 0;  // of each partner at the begin of a fight
  float Cheer_Seconds = 0;
  FIELDS(PartnerSettingInfo, Partner_Level_Up_Item_Key, Max_Partner_Equip_Count, Equip_Slot_Stage_Level_Condition_1,
         Equip_Slot_Stage_Level_Condition_2, Equip_Slot_Stage_Level_Condition_3, Equip_Slot_Stage_Level_Condition_4,
         Equip_Slot_Stage_Level_Condition_5, Bonus_Title_Language_Key, Bonus_Need_Gacha_Count, Bonus_Reward_Pack_Key,
         Max_Partner_Gear_Inventory_Count, Transcendence_Max_Open_Level, Cheer_Damage_Per, Cheer_Seconds)
};

// Bonuses come at levels 10, 20, 30 and at the last one.
struct PartnerGearInfoRowData {
  PackKey Upgrade_Need_Base_Pack_Key;
  int Max_Level = 0;
  StatKey Equip_Stat_Key;
  StatKey Level_10_Stat_Key;
  StatKey Level_20_Stat_Key;
  StatKey Level_30_Stat_Key;
  StatKey Master_Stat_Key;
  FIELDS(PartnerGearInfoRowData, Upgrade_Need_Base_Pack_Key, Max_Level, Equip_Stat_Key, Level_10_Stat_Key,
         Level_20_Stat_Key, Level_30_Stat_Key, Master_Stat_Key)
  MAY_BE_BLANK(Level_10_Stat_Key, Level_20_Stat_Key, Level_30_Stat_Key)
  ABOVE_ZERO(Max_Level)
};

// What the workshop makes of a pack of materials.
struct ForgeRecipeRowData {
  KeyOf<"PartnerSTO.PartnerGearInfoDic"> Result_Gear_Key;
  PackKey Material_Pack_Key;
  int Craft_Duration_Seconds = 0;
  ItemTypeEnum Gear_Slot_Type{};
  int Sort_Index = 0;
  FIELDS(ForgeRecipeRowData, Result_Gear_Key, Material_Pack_Key, Craft_Duration_Seconds, Gear_Slot_Type, Sort_Index)
  MAY_BE_BLANK(Material_Pack_Key)
  ABOVE_ZERO(Craft_Duration_Seconds)
};

// So many pieces of a grade make one of the next.
struct ForgeSynthRowData {
  ItemTypeEnum Required_Gear_Slot_Type{};
  int Required_Input_Gear_Grade = 0;
  int Required_Gear_Count = 0;
  KeyOf<"PartnerSTO.PartnerGearInfoDic"> Result_Gear_Key;
  FIELDS(ForgeSynthRowData, Required_Gear_Slot_Type, Required_Input_Gear_Grade, Required_Gear_Count, Result_Gear_Key)
};

struct PartnerSTO {
  static const PartnerSTO& GetInstance();

  Dic<ItemKey, PartnerInfo> PartnerInfoDic;
  std::vector<PartnerStarUpgradeRowData> PartnerStarUpgradeList;
  std::vector<PartnerTranscendenceRowData> PartnerTranscendenceList;
  Dic<std::string, PartnerEnhanceInfo> PartnerEnhanceInfoDic;
  Dic<std::string, PartnerRaceBuffInfo> PartnerRaceBuffInfoDic;
  Dic<std::string, PartnerRaceDiversityBuffInfo> PartnerRaceDiversityBuffInfoDic;
  Dic<std::string, PartnerFormationInfo> PartnerFormationInfoDic;
  PartnerSettingInfo PartnerSettingInfoData;
  Dic<ItemKey, PartnerGearInfoRowData> PartnerGearInfoDic;
  Dic<std::string, ForgeRecipeRowData> ForgeRecipeDic;
  Dic<std::string, ForgeSynthRowData> ForgeSynthDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(PartnerSTO, PartnerInfoDic, PartnerStarUpgradeList, PartnerTranscendenceList, PartnerEnhanceInfoDic,
         PartnerRaceBuffInfoDic, PartnerRaceDiversityBuffInfoDic, PartnerFormationInfoDic, PartnerSettingInfoData,
         PartnerGearInfoDic, ForgeRecipeDic, ForgeSynthDic)
};

}  // namespace Tovalen

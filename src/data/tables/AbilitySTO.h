// What a player raises with gold, stat points and herbs, and the steps of the class challenge.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/enums/ItemEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

NAMED_ENUM(OpenConditionEnum, None, Level, ClassLevel)

// The price of the next level follows from the four numbers of its formula.
struct AbilityInfo {
  PictureKey Icon_Address;
  StatEnum StatType{};
  ItemKey Need_Item_Key;
  double Upgrade_Need_Item_Fomula_Start = 0;
  double Upgrade_Need_Item_Fomula_Expond = 0;
  double Upgrade_Need_Item_Fomula_Expond_Per = 0;
  double Upgrade_Need_Item_Fomula_Expond_Multiple = 0;
  int Upgrade_Expond_Per_Level = 0;
  double Start_Stat = 0;
  double Upgrade_Stat_Per = 0;
  int Upgrade_Max_Level = 0;
  OpenConditionEnum Open_Condition_Type{};
  int Open_Condition_Value = 0;
  TextKey Open_Condition_Language_Key;
  GlowUiShowEnum Show_Glow{};
  FIELDS(AbilityInfo, Icon_Address, StatType, Need_Item_Key, Upgrade_Need_Item_Fomula_Start,
         Upgrade_Need_Item_Fomula_Expond, Upgrade_Need_Item_Fomula_Expond_Per, Upgrade_Need_Item_Fomula_Expond_Multiple,
         Upgrade_Expond_Per_Level, Start_Stat, Upgrade_Stat_Per, Upgrade_Max_Level, Open_Condition_Type,
         Open_Condition_Value, Open_Condition_Language_Key, Show_Glow)
  MAY_BE_BLANK(Open_Condition_Language_Key, Upgrade_Need_Item_Fomula_Expond, Upgrade_Need_Item_Fomula_Expond_Per,
               Upgrade_Need_Item_Fomula_Expond_Multiple, Upgrade_Expond_Per_Level, Start_Stat, Open_Condition_Type,
               Open_Condition_Value, Show_Glow)
};

struct ClassChallengeInfo {
  int Class_Level = 0;
  int Stage_Level = 0;
  bool Is_Open = false;
  TextKey Name_Language_Key;
  StatKey Stat_Key;
  SpawnKey Boss_Spawn_Key;
  float Battle_Time = 0;
  MapKey Map_Key;
  PackKey Clear_Reward_Pack_Key;
  KeyOf<"cutscene"> Dialogue_Scene_Group_Key;  // played before the challenge
  PictureKey Class_Icon_Address;
  FIELDS(ClassChallengeInfo, Class_Level, Stage_Level, Is_Open, Name_Language_Key, Stat_Key, Boss_Spawn_Key,
         Battle_Time, Map_Key, Clear_Reward_Pack_Key, Dialogue_Scene_Group_Key, Class_Icon_Address)
  MAY_BE_BLANK(Dialogue_Scene_Group_Key)
  ABOVE_ZERO(Battle_Time)
};

struct AbilitySettingInfo {
  ItemKey Stat_Point_Reset_Need_Item_Key;
  int64_t Stat_Point_Reset_Need_Item_Amount = 0;
  int Stat_Point_Reset_Open_Level = 0;
  int64_t Level_Up_Stat_Point = 0;
  float Level_Exp_Timeline_Multiplier = 0;
  int64_t Artifact_Refund_To_Diamond_Amount = 100;
  FIELDS(AbilitySettingInfo, Stat_Point_Reset_Need_Item_Key, Stat_Point_Reset_Need_Item_Amount,
         Stat_Point_Reset_Open_Level, Level_Up_Stat_Point, Level_Exp_Timeline_Multiplier,
         Artifact_Refund_To_Diamond_Amount)
  ABOVE_ZERO(Level_Up_Stat_Point, Level_Exp_Timeline_Multiplier)
};

struct ElementalInfo {
  TextKey Name_Language_Key;
  PictureKey Icon_Address;
  FIELDS(ElementalInfo, Name_Language_Key, Icon_Address)
};

struct HerbTraitInfo {
  TextKey Name_Language_Key;
  StatEnum Stat_Type{};
  double Base_Value = 0;
  double Growth_Per_Level = 0;
  int Max_Level = 0;
  int Lock_Condition_Class_Level = 0;
  int Sort_Index = 0;
  PictureKey Icon_Address;
  FIELDS(HerbTraitInfo, Name_Language_Key, Stat_Type, Base_Value, Growth_Per_Level, Max_Level,
         Lock_Condition_Class_Level, Sort_Index, Icon_Address)
  MAY_BE_BLANK(Base_Value)
};

struct AbilitySTO {
  static const AbilitySTO& GetInstance();

  Dic<std::string, AbilityInfo> GoldUpDic;
  Dic<std::string, AbilityInfo> StatPointUpDic;
  Dic<std::string, ClassChallengeInfo> ClassChallengeInfoDic;
  AbilitySettingInfo AbilitySettingData;
  Dic<std::string, ElementalInfo> ElementalInfoDic;
  Dic<std::string, HerbTraitInfo> HerbTraitInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(AbilitySTO, GoldUpDic, StatPointUpDic, ClassChallengeInfoDic, AbilitySettingData, ElementalInfoDic,
         HerbTraitInfoDic)
};

}  // namespace Tovalen

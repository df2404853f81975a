// The draw of partners, and the slot machine beside it.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct PetSummonSlotMachineSettingInfo {
  float Recharge_Seconds = 0;
  int64_t Charge_Point = 0;
  int64_t First_Charge = 0;
  int64_t Max_Point = 0;
  FIELDS(PetSummonSlotMachineSettingInfo, Recharge_Seconds, Charge_Point, First_Charge, Max_Point)
};

struct PetSummonSlotMachineSlotInfo {
  PackKey Reward_Item_Pack_Key;
  int Gacha_Rate = 0;
  FIELDS(PetSummonSlotMachineSlotInfo, Reward_Item_Pack_Key, Gacha_Rate)
};

struct PetSummonInfo {
  TextKey Title_Language_Key;
  ItemKey Gacha_Need_Item_Key;
  int64_t Gacha_Need_Item_Amount = 0;
  int Type_Ad_Count = 0;
  int Max_Ad_Count = 0;
  float Ad_Delay_Seconds = 0;
  int Type_1_Count = 0;
  int Type_2_Count = 0;
  int Max_Types_Daily_Count = 0;
  ItemKey Summon_Exclusive_Item_Key;
  FreeKey Summon_Rate_Info_Key;
  FIELDS(PetSummonInfo, Title_Language_Key, Gacha_Need_Item_Key, Gacha_Need_Item_Amount, Type_Ad_Count, Max_Ad_Count,
         Ad_Delay_Seconds, Type_1_Count, Type_2_Count, Max_Types_Daily_Count, Summon_Exclusive_Item_Key,
         Summon_Rate_Info_Key)
  MAY_BE_BLANK(Max_Types_Daily_Count, Summon_Exclusive_Item_Key)
};

// One thing that may be drawn.
struct PetSummonRateInfo {
  FreeKey Rate_Group_Key;
  bool Is_Use = false;
  ItemKey Item_Key;
  int64_t Item_Amount = 0;
  int Get_Rate = 0;
  FIELDS(PetSummonRateInfo, Rate_Group_Key, Is_Use, Item_Key, Item_Amount, Get_Rate)
};

// All that one summon draws from: keys of rate rows and their weights.
struct PetSummonRateListContainerData {
  std::vector<std::string> KeyList;
  std::vector<int> RateList;
  FIELDS(PetSummonRateListContainerData, KeyList, RateList)
};

struct PetSummonSettingData {
  ItemKey Need_First_Item_Key;  // counted beside the title
  FIELDS(PetSummonSettingData, Need_First_Item_Key)
};

struct PetSummonSTO {
  static const PetSummonSTO& GetInstance();

  PetSummonSlotMachineSettingInfo PetSummonSlotMachineInfo;
  Dic<std::string, PetSummonSlotMachineSlotInfo> PetSummonSlotMachineSlotInfoDic;
  Dic<std::string, PetSummonInfo> PetSummonInfoDic;
  Dic<std::string, PetSummonRateInfo> PetSummonRateInfoDic;
  Built<Dic<std::string, PetSummonRateListContainerData>> PetSummonRateContainerDic;  // by summon
  PetSummonSettingData PetSummonSettingUseData;

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(PetSummonSTO, PetSummonSlotMachineInfo, PetSummonSlotMachineSlotInfoDic, PetSummonInfoDic,
         PetSummonRateInfoDic, PetSummonRateContainerDic, PetSummonSettingUseData)
};

}  // namespace Tovalen

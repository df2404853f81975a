// The draws: their prices, and the odds that rise with the level of a draw.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct ItemGachaInfo {
  ItemKey Gacha_Need_Item_Key;
  int64_t Gacha_Type_1_Need_Item_Amount = 0;
  int64_t Gacha_Type_1_Get_Item_Amount = 0;
  int64_t Gacha_Type_2_Need_Item_Amount = 0;
  int64_t Gacha_Type_2_Get_Item_Amount = 0;
  int64_t Gacha_Ad_Get_Item_Amount = 0;
  float Ad_Show_Cool_Time = 0;
  int Ad_Daily_Show_Limit = 0;
  KeyOf<"HelpSTO.HelpRateInfoDic"> Help_Rate_Info_Key;
  ItemKey Gacha_Ticket_Item_Key;
  FIELDS(ItemGachaInfo, Gacha_Need_Item_Key, Gacha_Type_1_Need_Item_Amount, Gacha_Type_1_Get_Item_Amount,
         Gacha_Type_2_Need_Item_Amount, Gacha_Type_2_Get_Item_Amount, Gacha_Ad_Get_Item_Amount, Ad_Show_Cool_Time,
         Ad_Daily_Show_Limit, Help_Rate_Info_Key, Gacha_Ticket_Item_Key)
  MAY_BE_BLANK(Help_Rate_Info_Key, Gacha_Ticket_Item_Key)
};

// The weight of each grade at one level of a draw.
struct ItemGachaRateInfo {
  KeyOf<"ItemGachaSTO.InfoDic"> Gacha_Info_Key;
  int Level = 0;
  std::vector<int> Grade_Rates;
  FIELDS(ItemGachaRateInfo, Gacha_Info_Key, Level, Grade_Rates)
};

// How many draws make a level.
struct ItemGachaLevelInfo {
  KeyOf<"ItemGachaSTO.InfoDic"> Gacha_Info_Key;
  int Level = 0;
  int64_t Start_Count = 0;
  int64_t End_Count = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(ItemGachaLevelInfo, Gacha_Info_Key, Level, Start_Count, End_Count, Reward_Item_Pack_Key)
  MAY_BE_BLANK(Reward_Item_Pack_Key)
};

struct ItemGachaSettingInfo {
  float Equipment_Gacha_Free_Charge_Seconds = 0;
  int64_t Equipment_Gacha_Free_Max_Amount = 0;
  int64_t Equipment_Gacha_Free_First_Amount = 0;  // that a new player has at once
  ItemKey First_Gacha_Reward_Equipment_Item_Key;
  FIELDS(ItemGachaSettingInfo, Equipment_Gacha_Free_Charge_Seconds, Equipment_Gacha_Free_Max_Amount,
         Equipment_Gacha_Free_First_Amount, First_Gacha_Reward_Equipment_Item_Key)
};

struct ItemGachaSTO {
  static const ItemGachaSTO& GetInstance();

  Dic<std::string, ItemGachaInfo> InfoDic;
  std::vector<ItemGachaRateInfo> GachaRateList;
  Dic<std::string, ItemGachaLevelInfo> GachaLevelInfoDic;
  ItemGachaSettingInfo GachaSetting;

  FIELDS(ItemGachaSTO, InfoDic, GachaRateList, GachaLevelInfoDic, GachaSetting)
};

}  // namespace Tovalen

// Errands that partners are sent on.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

// A place on the board.
struct MissionQuestInfo {
  int Slot_Index = 0;  // from 0
  int Order_Level = 0;  // errands of this level are pinned up here
  int Open_Class_Level_Condition = 0;
  FIELDS(MissionQuestInfo, Slot_Index, Order_Level, Open_Class_Level_Condition)
};

struct MissionQuestOrderInfo {
  TextKey Mission_Name_Language_Key;
  int Order_Level = 0;
  int Partner_Need_Star_Tier = 0;  // the lowest that each of them may have
  PictureKey Icon_Address;
  float Pick_Rate = 0;
  PackKey Mission_Reward_Pack_Key;
  float Mission_Time_Seconds = 0;
  int Partner_Need_Amount = 0;  // no more and no less
  FIELDS(MissionQuestOrderInfo, Mission_Name_Language_Key, Order_Level, Partner_Need_Star_Tier, Icon_Address, Pick_Rate,
         Mission_Reward_Pack_Key, Mission_Time_Seconds, Partner_Need_Amount)
};

struct MissionQuestSettingInfo {
  ItemKey Reset_Need_Item_Key;  // draws another errand when no free draw is left
  int Charge_Reset_Point = 0;  // free draws a day
  FIELDS(MissionQuestSettingInfo, Reset_Need_Item_Key, Charge_Reset_Point)
};

struct MissionQuestSTO {
  static const MissionQuestSTO& GetInstance();

  std::vector<MissionQuestInfo> MissionQuestInfoList;
  Dic<std::string, MissionQuestOrderInfo> MissionQuestOrderInfoDic;
  MissionQuestSettingInfo MissionQuestSetting;

  void OnCheck(TableCheck& check) const;
  FIELDS(MissionQuestSTO, MissionQuestInfoList, MissionQuestOrderInfoDic, MissionQuestSetting)
};

}  // namespace Tovalen

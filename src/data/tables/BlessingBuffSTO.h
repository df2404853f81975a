// Blessings: bonuses for a while, and what those who use many get.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

struct BlessingBuffInfo {
  TextKey Name_Language_Key;
  float Duration_Time = 0;
  PictureKey Icon_Resources_Address;
  int Need_Ad_Count = 0;
  StatEnum Stat_Type{};
  int Buff_Max_Level = 0;
  double Buff_Start_Value = 0;
  double Buff_Level_Up_Value = 0;
  FIELDS(BlessingBuffInfo, Name_Language_Key, Duration_Time, Icon_Resources_Address, Need_Ad_Count, Stat_Type,
         Buff_Max_Level, Buff_Start_Value, Buff_Level_Up_Value)
  ABOVE_ZERO(Duration_Time, Need_Ad_Count)
};

// What a player gets who has used this many blessings in all.
struct BlessingBuffVipInfo {
  int Vip_Level = 0;
  int Need_Ad_Count = 0;
  StatKey Stat_Key;
  PackKey Reward_Item_Pack_Key;
  FIELDS(BlessingBuffVipInfo, Vip_Level, Need_Ad_Count, Stat_Key, Reward_Item_Pack_Key)
};

struct BlessingBuffSTO {
  static const BlessingBuffSTO& GetInstance();

  Dic<std::string, BlessingBuffInfo> BlessingBuffInfoDic;
  Dic<std::string, BlessingBuffVipInfo> BlessingBuffVipInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(BlessingBuffSTO, BlessingBuffInfoDic, BlessingBuffVipInfoDic)
};

}  // namespace Tovalen

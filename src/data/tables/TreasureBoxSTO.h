// Treasure boxes: when they come, and what is in them.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

NAMED_ENUM(TreasureBoxEnum, None, Ad, Stage)

struct TreasureBoxTimeInfo {
  TreasureBoxEnum Box_Type{};
  int Condition_Class_Level = 0;
  float Time_Seconds = 0;
  int Daily_Max = 0;
  KeyOf<"TreasureBoxSTO.TreasureBoxGachaInfoDic"> Gacha_Key;
  FIELDS(TreasureBoxTimeInfo, Box_Type, Condition_Class_Level, Time_Seconds, Daily_Max, Gacha_Key)
};

struct TreasureBoxStageInfo {
  KeyOf<"TreasureBoxSTO.TreasureBoxGachaInfoDic"> Gacha_Key;
  FIELDS(TreasureBoxStageInfo, Gacha_Key)
};

struct TreasureBoxStageDropInfo {
  int Class_Level_Start = 0;
  int Class_Level_End = 0;
  std::vector<ItemKey> Drop_Item;
  std::vector<int> Drop_Rate;
  FIELDS(TreasureBoxStageDropInfo, Class_Level_Start, Class_Level_End, Drop_Item, Drop_Rate)
};

// One thing that may be in a box.
struct TreasureBoxGachaData {
  FreeKey Gacha_Key;
  ItemKey Drop_Item_Key;
  int64_t Drop_Item_Amount = 0;
  int Drop_Rate = 0;
  FIELDS(TreasureBoxGachaData, Gacha_Key, Drop_Item_Key, Drop_Item_Amount, Drop_Rate)
  ABOVE_ZERO(Drop_Item_Amount)
};

// All that may be in a box, as three lists of equal length.
struct TreasureBoxGachaInfo {
  std::vector<std::string> ItemKeyList;
  std::vector<int64_t> ItemAmountList;
  std::vector<int> DropRateList;
  FIELDS(TreasureBoxGachaInfo, ItemKeyList, ItemAmountList, DropRateList)
};

struct TreasureBoxSettingInfo {
  float Reward_Wait_Box_Seconds = 0;
  int64_t OneTimeUseAmountLimit = 0;
  FIELDS(TreasureBoxSettingInfo, Reward_Wait_Box_Seconds, OneTimeUseAmountLimit)
  ABOVE_ZERO(Reward_Wait_Box_Seconds, OneTimeUseAmountLimit)
};

struct TreasureBoxSTO {
  static const TreasureBoxSTO& GetInstance();

  Dic<ItemKey, TreasureBoxTimeInfo> TreasureBoxTimeInfoDic;  // by the item that pictures the box
  Dic<ItemKey, TreasureBoxStageInfo> TreasureBoxStageInfoDic;
  Dic<std::string, TreasureBoxStageDropInfo> TreasureBoxStageDropInfoDic;
  std::vector<TreasureBoxGachaData> TreasureBoxGachaList;
  Built<Dic<std::string, TreasureBoxGachaInfo>> TreasureBoxGachaInfoDic;
  TreasureBoxSettingInfo TreasureBoxSetting;

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(TreasureBoxSTO, TreasureBoxTimeInfoDic, TreasureBoxStageInfoDic, TreasureBoxStageDropInfoDic,
         TreasureBoxGachaList, TreasureBoxGachaInfoDic, TreasureBoxSetting)
};

}  // namespace Tovalen

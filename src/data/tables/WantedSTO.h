// Who is wanted, and where.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct WantedInfo {
  TextKey Main_Name_Language_Key;
  int Open_Level_Condition = 0;  // a class level
  float Position_X = 0, Position_Y = 0;  // on the scene of the areas, from its middle, upwards
  MapKey Map_Key;
  FIELDS(WantedInfo, Main_Name_Language_Key, Open_Level_Condition, Position_X, Position_Y, Map_Key)
};

struct WantedMissionRowData {
  KeyOf<"WantedSTO.WantedInfoDic"> Info_Key;
  int Index_No = 0;  // its place in the area's list
  int Stage_Level = 0;
  int Wanted_Condition_Level = 0;  // a class level
  SpawnKey Monster_Spawn_Pack_Key;
  SpawnKey Spawn_Boss_Pack_Key;
  float Battle_Time = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(WantedMissionRowData, Info_Key, Index_No, Stage_Level, Wanted_Condition_Level, Monster_Spawn_Pack_Key,
         Spawn_Boss_Pack_Key, Battle_Time, Reward_Item_Pack_Key)
  ABOVE_ZERO(Battle_Time)
};

struct WantedSTO {
  static const WantedSTO& GetInstance();

  Dic<std::string, WantedInfo> WantedInfoDic;
  Dic<std::string, WantedMissionRowData> WantedMissionDic;
  FIELDS(WantedSTO, WantedInfoDic, WantedMissionDic)
};

}  // namespace Tovalen

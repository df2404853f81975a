// The infinite tower.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct InfiniteTowerInfo {
  int Floor_Step = 0;  // from 1; after the last one the first comes again, with stronger monsters
  SpawnKey Monster_Spawn_Key;
  float Battle_Time = 0;
  PackKey Reward_Item_Pack_Key;
  MapKey Map_Key;
  FIELDS(InfiniteTowerInfo, Floor_Step, Monster_Spawn_Key, Battle_Time, Reward_Item_Pack_Key, Map_Key)
  ABOVE_ZERO(Battle_Time)
};

struct InfiniteTowerSettingInfo {
  int Max_Floor_Level = 0;  // the top
  FIELDS(InfiniteTowerSettingInfo, Max_Floor_Level)
};

struct TowerSTO {
  static const TowerSTO& GetInstance();

  std::vector<InfiniteTowerInfo> InfiniteTowerInfoList;
  InfiniteTowerSettingInfo InfiniteTowerSettingInfoData;

  void OnCheck(TableCheck& check) const;
  FIELDS(TowerSTO, InfiniteTowerInfoList, InfiniteTowerSettingInfoData)
};

}  // namespace Tovalen

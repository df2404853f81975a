// The giant boss, fought for damage.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct GeneralBossInfo {
  PackKey Reward_Item_Pack_Key;  // its first item, more of it with each step
  PackKey Monthly_Reward_Pack_Key;  // blank: none
  SpawnKey Boss_Spawn_Key;
  int Stage_Level = 0;  // how hard it strikes
  float Battle_Time = 0;
  MapKey Map_Key;
  int Max_Step_Level = 0;  // steps that are shown
  FIELDS(GeneralBossInfo, Reward_Item_Pack_Key, Monthly_Reward_Pack_Key, Boss_Spawn_Key, Stage_Level, Battle_Time,
         Map_Key, Max_Step_Level)
  MAY_BE_BLANK(Monthly_Reward_Pack_Key)
  ABOVE_ZERO(Battle_Time)
};

struct GeneralBossSTO {
  static const GeneralBossSTO& GetInstance();

  GeneralBossInfo GeneralBossInfoData;
  FIELDS(GeneralBossSTO, GeneralBossInfoData)
};

}  // namespace Tovalen

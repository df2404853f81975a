// Rites: what points are put into, and what each level of the whole gives.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct RiteSlotInfo {
  StatKey Stat_Key;
  TextKey Name_Language_Key;
  int Unlock_Rite_Level = 0;
  int Max_Level = 0;
  PictureKey Icon_Address;
  FIELDS(RiteSlotInfo, Stat_Key, Name_Language_Key, Unlock_Rite_Level, Max_Level, Icon_Address)
};

// What everybody gets once the rites as a whole have this level.
struct RiteLevelInfo {
  StatKey Fixed_Bonus_Stat_Key;
  int Start_Total_Exp = 0;  // from the monthly dungeons
  FIELDS(RiteLevelInfo, Fixed_Bonus_Stat_Key, Start_Total_Exp)
  MAY_BE_BLANK(Fixed_Bonus_Stat_Key)
};

struct RiteSTO {
  static const RiteSTO& GetInstance();

  Dic<std::string, RiteSlotInfo> SlotInfoDic;
  Dic<int, RiteLevelInfo> LevelInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(RiteSTO, SlotInfoDic, LevelInfoDic)
};

}  // namespace Tovalen

// Stat values that other tables name: all rows with the same `Stat_Info_Key` belong together.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

// `Start_Value`, and `Upgrade_Per` more with each level.
struct StatInfoData {
  FreeKey Stat_Info_Key;
  StatEnum Stat_Type{};
  double Start_Value = 0;
  double Upgrade_Per = 0;
  FIELDS(StatInfoData, Stat_Info_Key, Stat_Type, Start_Value, Upgrade_Per)
};

struct StatSTO {
  static const StatSTO& GetInstance();

  std::vector<StatInfoData> InfoList;
  Built<Dic<std::string, std::vector<StatInfoData>>> InfoListDic;  // by Stat_Info_Key

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(StatSTO, InfoList, InfoListDic)
};

}  // namespace Tovalen

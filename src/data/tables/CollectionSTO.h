// Collections: sets of owned things, and what stages drop for each mode.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/enums/ItemEnums.h"
#include "data/enums/StageEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

// The next level needs all its items at `Level_Section` more; the first one at `Start_Level`.
struct CollectionSetInfo {
  ItemTypeEnum Item_Type{};
  TextKey Name_Language_Key;
  std::vector<ItemKey> Collection_Item_Keys;
  StatEnum Stat_Type{};
  int Start_Level = 0;
  int Level_Section = 0;
  int Section_Level_Max = 0;
  double Upgrade_Start = 0;
  double Upgrade_Per = 0;
  FIELDS(CollectionSetInfo, Item_Type, Name_Language_Key, Collection_Item_Keys, Stat_Type, Start_Level, Level_Section,
         Section_Level_Max, Upgrade_Start, Upgrade_Per)
  MAY_BE_BLANK(Upgrade_Start)
};

struct CollectionStageStatInfo {
  StageModeEnum Stage_Mode_Type{};
  double Upgrade_Need_Amount_Start = 0;
  double Upgrade_Need_Amount_Per = 0;
  StatEnum Upgrade_Stat_Type{};
  int Upgrade_Max_Level = 0;
  double Upgrade_Stat_Level_Per = 0;
  FIELDS(CollectionStageStatInfo, Stage_Mode_Type, Upgrade_Need_Amount_Start, Upgrade_Need_Amount_Per,
         Upgrade_Stat_Type, Upgrade_Max_Level, Upgrade_Stat_Level_Per)
};

struct CollectionStageLevelInfo {
  TextKey Collection_Name_Language_Key;
  ItemKey Upgrade_Need_Item_Key;
  FIELDS(CollectionStageLevelInfo, Collection_Name_Language_Key, Upgrade_Need_Item_Key)
};

struct CollectionSTO {
  static const CollectionSTO& GetInstance();

  Dic<std::string, CollectionSetInfo> CollectionSetInfoDic;
  Dic<std::string, CollectionStageStatInfo> CollectionStageStatInfoDic;
  Dic<int, CollectionStageLevelInfo> CollectionStageLevelInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(CollectionSTO, CollectionSetInfoDic, CollectionStageStatInfoDic, CollectionStageLevelInfoDic)
};

}  // namespace Tovalen

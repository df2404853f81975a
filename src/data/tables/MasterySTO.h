// The tree of masteries.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

NAMED_ENUM(MasteryCategoryTypeEnum, None, Easy, Normal, Hard, Hell)
NAMED_ENUM(MasteryLineEnum, None, OneToThree, ThreeToThree, ThreeToOne)

// A mastery opens when the others that it names have their levels.
struct MasteryPlayerInfo {
  MasteryCategoryTypeEnum Category_Type{};
  int Row_Index = 0;
  int Col_Index = 0;
  MasteryLineEnum Line_Type{};
  std::vector<KeyOf<"MasterySTO.MasteryPlayerInfoDic">> Open_Condition_Key;
  std::vector<int> Open_Condition_Level;
  int Max_Level = 0;
  ItemKey Upgrade_Need_Item_Key;
  int64_t Upgrade_Need_Item_Amount = 0;
  StatEnum Stat_Type{};
  double Upgrade_Per_Stat = 0;
  PictureKey Icon_Address;
  FIELDS(MasteryPlayerInfo, Category_Type, Row_Index, Col_Index, Line_Type, Open_Condition_Key, Open_Condition_Level,
         Max_Level, Upgrade_Need_Item_Key, Upgrade_Need_Item_Amount, Stat_Type, Upgrade_Per_Stat, Icon_Address)
  MAY_BE_BLANK(Open_Condition_Key, Open_Condition_Level)
  ABOVE_ZERO(Row_Index, Upgrade_Need_Item_Amount)
};

struct MasterySTO {
  static const MasterySTO& GetInstance();

  Dic<std::string, MasteryPlayerInfo> MasteryPlayerInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(MasterySTO, MasteryPlayerInfoDic)
};

}  // namespace Tovalen

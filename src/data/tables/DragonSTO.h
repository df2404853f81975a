// Dragons, in chains in which copies merge into the next.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

// The stats with "Level" in their names are multiplied at levels 10, 20, 30 and the last one.
struct DragonInfoRowData {
  ElementalEnum Element{};
  int Grade = 0;
  int Index_No = 0;
  KeyOf<"DragonSTO.InfoDic"> Next_Dragon_Key;
  int64_t Merge_Need_Amount = 0;
  ItemKey Upgrade_Use_Item;
  double Upgrade_Per = 0;
  int Upgrade_Max_Level = 0;
  StatKey Equip_Stat_Key;
  StatKey Equip_Level_Stat_Key;
  StatKey Endowment_Stat_Key;
  StatKey Endowment_Level_Stat_Key;
  FIELDS(DragonInfoRowData, Element, Grade, Index_No, Next_Dragon_Key, Merge_Need_Amount, Upgrade_Use_Item, Upgrade_Per,
         Upgrade_Max_Level, Equip_Stat_Key, Equip_Level_Stat_Key, Endowment_Stat_Key, Endowment_Level_Stat_Key)
  MAY_BE_BLANK(Next_Dragon_Key)
};

struct DragonSTO {
  static const DragonSTO& GetInstance();

  Dic<ItemKey, DragonInfoRowData> InfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(DragonSTO, InfoDic)
};

}  // namespace Tovalen

// The ladders of equipment, one for each slot, from the weakest to the best.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

// So many copies as `Merge_Need_Amount` says make one of the next piece.
struct EquipmentInfo {
  int Index_No = 0;
  int64_t Merge_Need_Amount = 0;
  ItemKey Upgrade_Use_Item;
  double Upgrade_Per = 0;
  int Upgrade_Max_Level = 0;
  StatKey Equip_Stat_Key;
  StatKey Endowment_Stat_Key;
  FIELDS(EquipmentInfo, Index_No, Merge_Need_Amount, Upgrade_Use_Item, Upgrade_Per, Upgrade_Max_Level, Equip_Stat_Key,
         Endowment_Stat_Key)
  ABOVE_ZERO(Merge_Need_Amount, Upgrade_Max_Level)
};

struct EquipmentSTO {
  static const EquipmentSTO& GetInstance();

  Dic<ItemKey, EquipmentInfo> WeaponDic;
  Dic<ItemKey, EquipmentInfo> RingDic;
  Dic<ItemKey, EquipmentInfo> NecklaceDic;
  Dic<ItemKey, EquipmentInfo> BraceletDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(EquipmentSTO, WeaponDic, RingDic, NecklaceDic, BraceletDic)
};

}  // namespace Tovalen

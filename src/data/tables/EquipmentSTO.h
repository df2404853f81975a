// The ladders of equipment, one for each slot, from the weakest to the best.
#pragma once

#include "engine/data/Record.h"

namespace Tovalen {

// `Merge_Need_Amount` of them make one of the next.
struct EquipmentInfo {
  int Index_No = 0;
  int64_t Merge_Need_Amount = 0;
  std::string Upgrade_Use_Item;
  double Upgrade_Per = 0;
  int Upgrade_Max_Level = 0;
  std::string Equip_Stat_Key;
  std::string Endowment_Stat_Key;
  FIELDS(EquipmentInfo, Index_No, Merge_Need_Amount, Upgrade_Use_Item, Upgrade_Per, Upgrade_Max_Level, Equip_Stat_Key,
         Endowment_Stat_Key)
};

struct EquipmentSTO {
  static const EquipmentSTO& GetInstance();

  Dic<std::string, EquipmentInfo> WeaponDic;
  Dic<std::string, EquipmentInfo> RingDic;
  Dic<std::string, EquipmentInfo> NecklaceDic;
  Dic<std::string, EquipmentInfo> BraceletDic;
  std::string LastEquipmentWeaponItemKey;
  std::string LastEquipmentNecklaceItemKey;
  std::string LastEquipmentRingItemKey;
  std::string LastEquipmentBraceletItemKey;

  void OnLoad();  // fills what follows from the rows
  FIELDS(EquipmentSTO, WeaponDic, RingDic, NecklaceDic, BraceletDic, LastEquipmentWeaponItemKey,
         LastEquipmentNecklaceItemKey, LastEquipmentRingItemKey, LastEquipmentBraceletItemKey)
};

}  // namespace Tovalen

// The player's level, and the counters that came to lie beside it.
#pragma once

#include "data/enums/ItemEnums.h"
#include "data/records/PostRecords.h"
#include "data/records/ShopRecords.h"

namespace Tovalen {

struct AbilityInventoryData {
  ObscuredInt Level;
  FIELDS(AbilityInventoryData, Level)
};

struct GachaCountData {
  std::string GachaKey;
  ObscuredLong GachaCount;
  ObscuredInt GachaAdCount;  // draws paid with an ad today
  DateTime LastAdDateTime;
  FIELDS(GachaCountData, GachaKey, GachaCount, GachaAdCount, LastAdDateTime)
};

// Free draws that come back with time, of the slot machine and of equipment.
struct ItemGachaSlotMachineData {
  ObscuredLong PointAmount;
  DateTime LastChargeDateTime;
  FIELDS(ItemGachaSlotMachineData, PointAmount, LastChargeDateTime)
};

struct ItemGachaEquipmentFreeData {
  ObscuredLong PointAmount;
  DateTime LastChargeDateTime;
  FIELDS(ItemGachaEquipmentFreeData, PointAmount, LastChargeDateTime)
};

struct PetSummonCountRowData {
  ObscuredInt AdSummonCount;
  DateTime AdSummonEndDateTime;
  std::string SummonKey;
  FIELDS(PetSummonCountRowData, AdSummonCount, AdSummonEndDateTime, SummonKey)
};

struct PlayerTitleData {
  ObscuredInt Level;
  ObscuredLong NowExp;  // within the level
  ObscuredLong TotalExp;
  ObscuredInt ServerNo;
  std::vector<std::string> NewDayList;  // days whose daily step is done
  ItemGachaSlotMachineData ItemGachaSlotMachineUseData;
  ItemGachaEquipmentFreeData ItemGachaEquipmentFreeUseData;
  Dic<std::string, AbilityInventoryData> AbilityInventoryDic;
  DateTime LastPlayDateTime;
  std::vector<PetSummonCountRowData> PetSummonCountList;
  Dic<std::string, PurchaseMonthlyRecordData> PurchaseMonthlyRecordDic;
  DateTime TodayStartDateTime;
  std::vector<GachaCountData> GachaCountUseList;
  std::vector<std::string> GachaLevelRewardClaimRecordList;
  bool IsFirstEquipmentGachaDone = false;
  ObscuredInt LastPostNo;  // the last mail taken from the server
  std::vector<PostboxPostRowData> PostboxUseList;
  std::vector<PostboxPostRowData> LocalPostboxUseList;  // mail made on the device
  std::vector<std::string> PostboxPushRecordList;  // mail of the tables that has come already
  FIELDS(PlayerTitleData, Level, NowExp, TotalExp, ServerNo, NewDayList, ItemGachaSlotMachineUseData,
         ItemGachaEquipmentFreeUseData, AbilityInventoryDic, LastPlayDateTime, PetSummonCountList,
         PurchaseMonthlyRecordDic, TodayStartDateTime, GachaCountUseList, GachaLevelRewardClaimRecordList,
         IsFirstEquipmentGachaDone, LastPostNo, PostboxUseList, LocalPostboxUseList, PostboxPushRecordList)
};

}  // namespace Tovalen

// Purchases, free gifts of the shop and passes.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct ShopAdPlayRowData {
  std::string ShoKey;
  ObscuredInt DailyAdCount;
  DateTime LastAdShowDateTime;
  FIELDS(ShopAdPlayRowData, ShoKey, DailyAdCount, LastAdShowDateTime)
};

struct ShopFreeClaimRowData {
  std::string ShoKey;
  ObscuredInt DailyCount;
  ObscuredInt WeeklyCount;
  ObscuredInt MonthlyCount;
  ObscuredInt TotalCount;
  DateTime LastClaimDateTime;
  FIELDS(ShopFreeClaimRowData, ShoKey, DailyCount, WeeklyCount, MonthlyCount, TotalCount, LastClaimDateTime)
};

struct PurchaseRecordRowData {
  std::string PurchaseDate;  // as text
  std::string ShopKey;
  FIELDS(PurchaseRecordRowData, PurchaseDate, ShopKey)
};

struct GamePassClaimRowData {
  std::string PassSectionKey;
  bool IsFreeClaim = false;
  bool IsPaidClaim = false;
  bool IsAdClaim = false;
  FIELDS(GamePassClaimRowData, PassSectionKey, IsFreeClaim, IsPaidClaim, IsAdClaim)
};

// A package that pays every day for a month.
struct PurchaseMonthlyRecordData {
  ObscuredInt ClaimCount;
  DateTime LastClaimDateTime;
  std::string MonthlyKey;
  ObscuredInt RemainClaimCount;
  DateTime StartDateTime;
  FIELDS(PurchaseMonthlyRecordData, ClaimCount, LastClaimDateTime, MonthlyKey, RemainClaimCount, StartDateTime)
};

struct PlayerPurchaseData {
  std::vector<ShopAdPlayRowData> DailyShopAdPlayList;
  std::vector<GamePassClaimRowData> GamePassClaimList;
  std::vector<PurchaseRecordRowData> PurchaseRecordList;
  std::vector<std::string> IosProcessedTransactionIds;  // purchases of the App Store that were granted already
  std::vector<ShopFreeClaimRowData> ShopFreeClaimList;
  ObscuredLong DailyMonsterKillPassCount;
  ObscuredLong DailySummonPassCount;
  ObscuredInt WeeklyGamePassNextResetDate = 20240101;
  ObscuredInt ShopInventorySpecialDailyRewardLastClaimDateInt;
  FIELDS(PlayerPurchaseData, DailyShopAdPlayList, GamePassClaimList, PurchaseRecordList, IosProcessedTransactionIds,
         ShopFreeClaimList, DailyMonsterKillPassCount, DailySummonPassCount, WeeklyGamePassNextResetDate,
         ShopInventorySpecialDailyRewardLastClaimDateInt)
};

}  // namespace Tovalen

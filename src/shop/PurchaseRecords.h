// What the player has bought. For money or mileage there is one record each, by which limits are counted. What is free or
// for a film is only counted, since it comes again each day.
#pragma once

#include "common/Period.h"
#include "data/tables/ShopSTO.h"

namespace Tovalen {

NAMED_ENUM(ServerEventLogPayerTierEnum, Non_Payer, Minnow, Dolphin, Whale, Unknown)

struct PurchaseDataInfoSystem {
  static void SetAddPurchaseRecord(std::string_view shopKey, int64_t count = 1);

  static int64_t GetCurrentLimitCount(std::string_view shopKey);  // had in the period of the package's limit
  static int64_t GetTotalLimitCount(std::string_view shopKey);  // 0: there is no limit

  static int64_t GetTotalPurchaseCount();  // ever, without mileage, whose records don't stay
  static int64_t GetCumulativePurchaseAmountKRW();  // packages for money, by the prices of the table
  static ServerEventLogPayerTierEnum GetPayerTier();
};

// Also of offers for a film.
struct ShopFreeRecordSystem {
  static int64_t GetCurrentLimitCount(std::string_view shopKey, PurchaseLimitEnum limit);
  static void OnSetFreePurchaseAndClaim(std::string_view shopKey);
};

struct PurchaseCheckSystem {
  static Period PeriodOf(PurchaseLimitEnum limit);
  static bool IsLimitOver(std::string_view shopKey, int64_t more = 1);  // so many more can't be had now
  static bool IsPurchased(std::string_view shopKey);  // ever
};

// Records of exchanges that no limit counts any longer, of which there would be thousands.
struct PurchaseListMileageClearSystem {
  static void OnFirstLimitDayAndNoneClear();
};

}  // namespace Tovalen

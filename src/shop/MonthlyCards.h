// Cards that pay at once, and then by a letter each day: for a month, or for ever.
#pragma once

#include "data/tables/ShopSTO.h"

namespace Tovalen {

struct PurchaseMonthlyCheckSystem {
  static bool IsForeverType(std::string_view monthlyKey);
  static bool IsRemainMonthReward(std::string_view monthlyKey);  // it still pays
  static bool IsBuyable(std::string_view monthlyKey);  // not while it pays, and one for ever only once
};

struct PurchaseMonthlyRecordSystem {
  static void OnPurchase(std::string_view monthlyKey);  // its days begin, with today's letter
  static int GetRemainDay(std::string_view monthlyKey);
};

struct PurchaseMonthlyNotClaimProcessSystem {
  static void OnSendMonthlyDailyPost();  // on each new day: the letters of all cards, and of the days that were missed
};

}  // namespace Tovalen

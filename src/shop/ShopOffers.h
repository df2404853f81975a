// The offers of the shop's tabs: what is there now, what is left of it, and what the buttons do.
//
//   for (const std::string& key : ShopOfferSystem::GetOffers(ShopCategoryEnum::PackageLimited)) ...
//   ShopOfferSystem::OnPackagePurchaseButton(key, {this, &Screen::OnRefreshUI});
#pragma once

#include "data/tables/ShopSTO.h"
#include "engine/Action.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

struct ShopOfferSystem {
  // In their order. What is sold out, not yet open or a costume that the player has isn't among them.
  static std::vector<std::string> GetOffers(ShopCategoryEnum category);

  static std::optional<ShopCategoryEnum> WhereIsItem(std::string_view itemKey);  // offered now
  static bool HasOwnedCostume(const ItemAmounts& goods);  // a second one would bring nothing

  static double GetAdWaitSeconds(std::string_view shopKey);  // 0: the next film can be watched
  static bool IsOver(std::string_view shopKey);  // its limit is reached
  static bool IsTakeable(std::string_view shopKey);  // without money, now

  // For everybody what is free, and films for who needn't watch them.
  static bool IsSomethingToTake(ShopCategoryEnum category);

  // Money, a film or nothing, as the offer asks. The action runs whenever something changed.
  static void OnPackagePurchaseButton(const std::string& shopKey, const Action& whenChanged = {});
};

// The gift that lies in the shop each day.
struct ShopDailyGiftSystem {
  static bool IsCanClaimShopInventorySpecialDailyReward();
  static void OnClickDailyReward();
};

// What mileage buys.
struct MileageUseSystem {
  static ItemAmounts GetPrice(std::string_view shopKey, int64_t times = 1);
  static ItemAmounts GetGoods(std::string_view shopKey, int64_t times = 1);
  static int64_t GetMostTimes(std::string_view shopKey);  // that are left and can be paid
  static bool IsUseSlider(std::string_view shopKey);

  static bool OnUseMileage(std::string_view shopKey, int64_t times = 1);  // False: the player was told why not
};

}  // namespace Tovalen

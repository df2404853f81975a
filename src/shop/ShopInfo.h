// What the shop sells, and what else money buys: one key names a product everywhere.
//
//   const std::optional<ShopProduct> product = ShopInfoSystem::FindProduct("Shop_Monthly_Moonlight");
//   price.SetText(PurchasePriceTextSystem::GetPriceText(shopKey));  // "$4.99"
#pragma once

#include "data/tables/ShopSTO.h"

namespace Tovalen {

NAMED_ENUM(ShopProductEnum, None, Package, MonthlySubscribe, GamePass, AttendancePass)

// What is bought with money, in whatever table it stands.
struct ShopProduct {
  std::string ShopKey;
  std::string StoreId;  // at the store that this build is for; blank: money doesn't buy it
  double Won = 0, Dollars = 0, Yen = 0, TaiwanDollars = 0;
};

struct ShopInfoSystem {
  static ShopProductEnum GetShopProductType(std::string_view shopKey);
  static const ShopPackageInfo* GetShopAllPackageInfo(std::string_view shopKey);  // a missing one is told in the log

  static std::optional<ShopProduct> FindProduct(std::string_view shopKey);
  static std::vector<ShopProduct> GetProducts();  // all that the store sells
  static std::string GetShopKeyByProductId(std::string_view productId);  // of any store; blank: no row has it
};

struct PurchasePriceTextSystem {
  // As the store writes it, or in the currency of the player's language.
  static std::string GetPriceText(std::string_view shopKey);
};

}  // namespace Tovalen

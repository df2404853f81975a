// What a product gives, whether it was just paid, comes as a letter, is free or was earned by a film.
//
// Something that is bought for a feature and holds no goods is told to it:
//
//   PurchaseGoods::WhenBought("Shop_Package_Daily_Pass", &AttendanceDailyRecordSystem::OnPassPurchased);
#pragma once

#include "post/PostClaim.h"

namespace Tovalen {

struct ShopPackageInfo;

struct PurchaseGoods {
  // The context is what the order was noted with, and blank in a letter.
  static void WhenBought(std::string_view shopKey, void (*listener)(std::string_view context));

  // Notes the pass of a season, whose key the order has kept. Who has that one already, or gets it too late, has that of the
  // next one which isn't over.
  static void AddPass(std::vector<std::string>& owned, std::string_view season,
                      const std::vector<std::string>& notOver);

  static ItemAmounts OfPackage(const ShopPackageInfo& info);  // with what comes on top

  // Nothing for what the tables don't know, or no longer hold whole: it stays open until they do.
  static std::optional<PostGoods> OfFreeOffer(const std::string& shopKey);
  static std::optional<PostGoods> OfOrder(const std::string& shopKey, const std::string& context);
  static std::optional<PostGoods> OfLetter(const std::string& shopKey);
};

}  // namespace Tovalen

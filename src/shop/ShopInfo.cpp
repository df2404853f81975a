#include "shop/ShopInfo.h"

#include "common/GetDataRealTime.h"
#include "common/RowOf.h"
#include "engine/Number.h"
#include "shop/Purchase.h"

namespace Tovalen {
namespace {

const ShopSTO& Table() {
  return ShopSTO::GetInstance();
}

template <class Row>
ShopProduct ProductOf(const std::string& key, const Row& row) {
  const bool isApple = GetDataRealTime.CurrentMarket == BuildMarketEnum::AppStore;
  return {key,
          isApple ? row.Product_Id_Ios : row.Product_Id_Google,
          row.Price_Google_Kor,
          row.Price_Google_Usd,
          row.Price_Google_Jpy,
          row.Price_Google_Ntd};
}

}  // namespace

ShopProductEnum ShopInfoSystem::GetShopProductType(std::string_view shopKey) {
  if (Table().ShopAllPackageDic.Contains(shopKey)) return ShopProductEnum::Package;
  if (Table().ShopMonthlyInfoDic.Contains(shopKey)) return ShopProductEnum::MonthlySubscribe;
  if (Table().PassInfoDic.Contains(shopKey)) return ShopProductEnum::GamePass;
  if (Table().ShopAttendancePassInfoDic.Contains(shopKey)) return ShopProductEnum::AttendancePass;
  return ShopProductEnum::None;
}

const ShopPackageInfo* ShopInfoSystem::GetShopAllPackageInfo(std::string_view shopKey) {
  return FindRow(Table().ShopAllPackageDic, shopKey, "GetShopAllPackageInfo Fault Key : ");
}

std::vector<ShopProduct> ShopInfoSystem::GetProducts() {
  std::vector<ShopProduct> products;
  const auto add = [&](const auto& rows) {
    for (const auto& [key, row] : rows) {
      ShopProduct product = ProductOf(key, row);
      if (!product.StoreId.empty()) products.push_back(std::move(product));
    }
  };
  add(Table().ShopAllPackageDic);
  add(Table().ShopMonthlyInfoDic);
  add(Table().PassInfoDic);
  add(Table().ShopAttendancePassInfoDic);
  return products;
}

std::optional<ShopProduct> ShopInfoSystem::FindProduct(std::string_view shopKey) {
  std::optional<ShopProduct> product;
  const auto look = [&](const auto& rows) {
    const auto* row = product ? nullptr : rows.Find(shopKey);
    if (row) product = ProductOf(std::string(shopKey), *row);
  };
  look(Table().ShopAllPackageDic);
  look(Table().ShopMonthlyInfoDic);
  look(Table().PassInfoDic);
  look(Table().ShopAttendancePassInfoDic);
  if (product && product->StoreId.empty()) product.reset();
  return product;
}

std::string ShopInfoSystem::GetShopKeyByProductId(std::string_view productId) {
  std::string found;
  const auto look = [&](const auto& rows) {
    for (const auto& [key, row] : rows) {
      if (row.Product_Id_Google == productId || row.Product_Id_Ios == productId) found = key;
    }
  };
  if (productId.empty()) return found;
  look(Table().ShopAllPackageDic);
  look(Table().ShopMonthlyInfoDic);
  look(Table().PassInfoDic);
  look(Table().ShopAttendancePassInfoDic);
  return found;
}

std::string PurchasePriceTextSystem::GetPriceText(std::string_view shopKey) {
  const std::optional<ShopProduct> product = ShopInfoSystem::FindProduct(shopKey);
  if (!product) return "";
  const std::string ofStore = PurchaseManager::GetInstance().GetLocalPrice(product->StoreId);
  if (!ofStore.empty()) return ofStore;
  constexpr std::string_view whole = "###,###", withCents = "#,##0.##";
  switch (GetDataRealTime.LanguageUse) {
    case SystemLanguage::Korean:
      return "₩" + FormatNumber(product->Won, whole);
    case SystemLanguage::Japanese:
      return "¥" + FormatNumber(product->Yen, whole);
    case SystemLanguage::ChineseTraditional:
      return "NT$" + FormatNumber(product->TaiwanDollars, withCents);
    default:
      return "$" + FormatNumber(product->Dollars, withCents);
  }
}

}  // namespace Tovalen

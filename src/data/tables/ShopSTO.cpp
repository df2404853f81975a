#include "data/tables/ShopSTO.h"

#include "data/tables/ItemSTO.h"
#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(ShopSTO)

namespace {

constexpr std::string_view AdRemoval = "Shop_Package_Ad_Remove";
constexpr size_t GoodsInSmallSlot = 4;

size_t CountOf(std::string_view packKey) {
  const auto* pack = ItemSTO::GetInstance().ItemPackDic.Find(packKey);
  return pack ? pack->size() : 0;
}

// Money is taken by each product's own id, and only for what has a price.
class ProductCheck {
 public:
  explicit ProductCheck(TableCheck& check) : check(check) {}

  void Expect(std::string_view member, std::string_view key, const auto& row, bool isForMoney = true) {
    check.Expect(keys.insert(key).second, {member, key}, "another product has this key, and is bought in its place");
    for (const std::string* id : {&row.Product_Id_Google, &row.Product_Id_Ios}) {
      const std::string_view column = id == &row.Product_Id_Google ? "Product_Id_Google" : "Product_Id_Ios";
      check.Expect(id->empty() != isForMoney, {member, key, column}, "is for what costs money, and for nothing else");
      const bool isOwn = id->empty() || ids.try_emplace(*id, key).first->second == key;
      check.Expect(isOwn, {member, key, column}, "another product has the same, perhaps at the other store");
    }
    const bool hasPrices =
        row.Price_Google_Kor > 0 && row.Price_Google_Usd > 0 && row.Price_Google_Jpy > 0 && row.Price_Google_Ntd > 0;
    const bool hasNone = row.Price_Google_Kor == 0;  // which counts as paid
    check.Expect(isForMoney ? hasPrices : hasNone, {member, key, "Price_Google_Kor"},
                 "money is asked for in all four currencies, or not at all");
  }

 private:
  TableCheck& check;
  std::set<std::string_view> keys;
  std::map<std::string_view, std::string_view> ids;  // of both stores, each with the key of its product
};

void CheckPackage(TableCheck& check, std::string_view member, const std::string& key, const ShopPackageInfo& row) {
  const auto expect = [&](bool isTrue, std::string_view column, std::string_view what) {
    check.Expect(isTrue, {member, key, column}, what);
  };
  const size_t goods = CountOf(row.Product_Pack_Key);
  expect(goods > 0 || row.Shop_Category_Type == ShopCategoryEnum::Etc, "Product_Pack_Key", "it sells nothing");
  expect(goods <= GoodsInSmallSlot || row.Is_Big_Slot, "Is_Big_Slot", "a small slot shows four goods");
  if (row.Purchase_Type == PurchaseEnum::Ad) expect(row.Ad_Limit_Count > 0, "Ad_Limit_Count", "nobody can watch it");
  const bool isEndless = row.Purchase_Type == PurchaseEnum::Free && row.Purchase_Limit_Type == PurchaseLimitEnum::None;
  expect(!isEndless, "Purchase_Limit_Type", "what is free needs a limit");
  expect((row.Purchase_Type == PurchaseEnum::Mileage) == (member == "ShopMileageDic"), "Purchase_Type",
         "Mileage is for the rows of ShopMileageDic, and for no others");
  const std::pair<PurchaseLimitEnum, int> limits[] = {{PurchaseLimitEnum::Day, row.Day_Limit},
                                                      {PurchaseLimitEnum::Week, row.Week_Limit},
                                                      {PurchaseLimitEnum::Month, row.Month_Limit}};
  for (const auto& [type, limit] : limits) {
    if (row.Purchase_Limit_Type == type) expect(limit > 0, "Purchase_Limit_Type", "its limit is 0");
  }
}

}  // namespace

void ShopSTO::OnLoad() {
  for (const auto* packages : {&ShopPackageDic, &ShopDiamondDic, &ShopSkinDic, &ShopWeaponSkinDic, &ShopMileageDic}) {
    for (const auto& [key, row] : *packages) ShopAllPackageDic[key] = row;
  }
}

void ShopSTO::OnCheck(TableCheck& check) const {
  ProductCheck products(check);
  const std::pair<std::string_view, const Dic<std::string, ShopPackageInfo>*> packages[] = {
      {"ShopPackageDic", &ShopPackageDic},
      {"ShopDiamondDic", &ShopDiamondDic},
      {"ShopSkinDic", &ShopSkinDic},
      {"ShopWeaponSkinDic", &ShopWeaponSkinDic},
      {"ShopMileageDic", &ShopMileageDic}};
  for (const auto& [member, rows] : packages) {
    for (const auto& [key, row] : *rows) {
      products.Expect(member, key, row, row.Purchase_Type == PurchaseEnum::Cash);
      CheckPackage(check, member, key, row);
    }
  }
  for (const auto& [key, row] : ShopMonthlyInfoDic) {
    products.Expect("ShopMonthlyInfoDic", key, row);
    check.Expect(row.Max_Day > 0 || row.Shop_Monthly_Type == ShopMonthlyEnum::Forever,
                 {"ShopMonthlyInfoDic", key, "Max_Day"}, "must be above 0");
  }
  for (const auto& [key, row] : PassInfoDic) {
    products.Expect("PassInfoDic", key, row, row.Purchase_Type == PurchaseEnum::Cash);
  }
  for (const auto& [key, row] : ShopAttendancePassInfoDic) products.Expect("ShopAttendancePassInfoDic", key, row);
  std::set<std::pair<std::string_view, int>> days;
  for (const AttendancePassRewardData& row : AttendancePassRewardList) {
    check.Expect(days.emplace(row.Info_Key, row.Day).second,
                 {"AttendancePassRewardList", row.Info_Key, std::to_string(row.Day), "Day"},
                 "the pass has this day twice");
  }

  const ShopPackageInfo* removal = ShopPackageDic.Find(AdRemoval);
  check.Expect(removal && removal->Purchase_Limit_Type == PurchaseLimitEnum::Once, {"ShopPackageDic", AdRemoval},
               "the removal of ads is sold, and once");
  for (const auto& [key, row] : ShopDiamondDic) {
    check.Expect(row.Purchase_Type == PurchaseEnum::Cash || row.Purchase_Type == PurchaseEnum::Ad,
                 {"ShopDiamondDic", key, "Purchase_Type"}, "the button of a diamond slot knows money and ads");
  }
  for (const auto& [key, row] : ShopMileageDic) {
    check.Expect(CountOf(row.Price_Item_Pack_Key) == 1, {"ShopMileageDic", key, "Price_Item_Pack_Key"},
                 "the price is one item");
    const auto* slider = ShopMileageExchangeInfoDic.Find(key);
    check.Expect(!slider || !slider->Is_Use_Slider || CountOf(row.Product_Pack_Key) == 1,
                 {"ShopMileageDic", key, "Product_Pack_Key"}, "with a slider, one item is exchanged");
  }
  for (const auto& [key, section] : PassSectionInfoDic) {
    const ShopPassInfo* pass = PassInfoDic.Find(section.Pass_Info_Key);
    const bool isAd = pass && pass->Purchase_Type == PurchaseEnum::Ad;
    check.Expect(CountOf(isAd ? section.Reward_Item_Ad_Pack_Key : section.Reward_Item_Paid_Pack_Key) > 0,
                 {"PassSectionInfoDic", key}, "the pass has nothing for who bought it, or watches an ad");
  }
}

}  // namespace Tovalen

#include "shop/ShopOffers.h"

#include "ad/AdManager.h"
#include "common/GetDataRealTime.h"
#include "common/items/GetItemInfo.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/ShopRecords.h"
#include "data/tables/ItemSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "progress/Tries.h"
#include "server/EventLog.h"
#include "shop/Purchase.h"
#include "shop/PurchaseGoods.h"
#include "shop/PurchaseRecords.h"
#include "shop/ShopInfo.h"

namespace Tovalen {
namespace {

constexpr std::string_view LimitOver = "Lang_Shop_Inventory_Package_Set_System_Limit_Over";

const ShopPackageInfo* InfoOf(std::string_view shopKey) {
  return ShopInfoSystem::GetShopAllPackageInfo(shopKey);
}

// The films of an offer. Those of one that nobody has watched yet are counted in a row that goes again.
template <class Use>
auto WithFilms(std::string_view shopKey, const ShopPackageInfo& info, bool isKept, const Use& use) {
  std::vector<ShopAdPlayRowData>& rows = GetData::PlayerPurchaseData().DailyShopAdPlayList;
  auto row = std::ranges::find(rows, shopKey, &ShopAdPlayRowData::ShoKey);
  ShopAdPlayRowData none;
  if (row == rows.end() && isKept) row = rows.insert(row, {.ShoKey = std::string(shopKey)});
  ShopAdPlayRowData& counted = row == rows.end() ? none : *row;
  return use(Tries{.Free = info.Ad_Limit_Count,
                   .PauseSeconds = info.Ad_Time_Seconds,
                   .Used = &counted.DailyAdCount,
                   .Last = &counted.LastAdShowDateTime});
}

bool IsOpen(const ShopPackageInfo& info) {
  const DateTime now = GetDateTime::GetServerTime();
  if (!info.Is_Show || now < info.Show_Start_Utc_Time || info.Show_End_Utc_Time < now) return false;
  return GetDataRealTime.IsAppleReviewVersion || info.Pre_Required_Package_Key.empty() ||
         PurchaseCheckSystem::IsPurchased(info.Pre_Required_Package_Key);
}

bool IsListed(const std::string& shopKey, const ShopPackageInfo& info) {
  const ItemAmounts goods = PurchaseGoods::OfPackage(info);
  if (!IsOpen(info) || goods.empty() || ShopOfferSystem::HasOwnedCostume(goods)) return false;
  if (info.Purchase_Type == PurchaseEnum::Cash && !PurchaseManager::GetInstance().IsSold(shopKey)) return false;
  // All others come back. They keep their places, so that no other price lies where the last film was.
  return info.Purchase_Limit_Type != PurchaseLimitEnum::Once || !ShopOfferSystem::IsOver(shopKey);
}

void TakeFree(const std::string& shopKey) {
  const std::optional<PostGoods> goods = PurchaseGoods::OfFreeOffer(shopKey);
  if (!goods) return;
  const auto change = [&] {
    ShopFreeRecordSystem::OnSetFreePurchaseAndClaim(shopKey);
    if (goods->Change) goods->Change();
  };
  ItemTransaction{.Gains = goods->Items, .Change = change}.Run();
}

void TakeForFilm(const std::string& shopKey, const ShopPackageInfo& info) {
  WithFilms(shopKey, info, true, [&](const Tries& films) {
    return films.Take({.Gains = PurchaseGoods::OfPackage(info),
                       .Change = [&] { ShopFreeRecordSystem::OnSetFreePurchaseAndClaim(shopKey); },
                       .Log = [&] { ServerEventLogSystem::OnShopAdClaim(shopKey); }});
  });
}

ItemAmounts Times(std::string_view packKey, int64_t times) {
  std::vector<ItemInventoryData> items = ItemPackSystem::GetItemPackList(packKey);
  ItemMultipleSystem::OnMultipleMergeList(items, times);
  return items;
}

}  // namespace

std::vector<std::string> ShopOfferSystem::GetOffers(ShopCategoryEnum category) {
  std::vector<std::pair<int, std::string>> offers;
  const ShopSTO& shop = ShopSTO::GetInstance();
  for (const auto& [key, info] : shop.ShopAllPackageDic) {
    if (category == ShopCategoryEnum::Mileage && !shop.ShopMileageDic.Contains(key)) continue;  // it costs no mileage
    if (info.Shop_Category_Type == category && IsListed(key, info)) offers.emplace_back(info.Sort_Index, key);
  }
  std::ranges::stable_sort(offers, {}, &std::pair<int, std::string>::first);
  std::vector<std::string> keys;
  for (auto& [index, key] : offers) keys.push_back(std::move(key));
  return keys;
}

bool ShopOfferSystem::HasOwnedCostume(const ItemAmounts& goods) {
  return std::ranges::any_of(goods, [](const ItemInventoryStruct& item) {
    const ItemInfo* info = ItemSTO::GetInstance().ItemInfoDic.Find(item.ItemKey);
    const bool isCostume =
        info && (info->Item_Type == ItemTypeEnum::Skin || info->Item_Type == ItemTypeEnum::WeaponSkin);
    return isCostume && ItemInventoryCheckSystem::IsHaveItem(item.ItemKey);
  });
}

std::optional<ShopCategoryEnum> ShopOfferSystem::WhereIsItem(std::string_view itemKey) {
  for (const auto& [key, info] : ShopSTO::GetInstance().ShopAllPackageDic) {
    const bool isInside = std::ranges::any_of(
        PurchaseGoods::OfPackage(info), [itemKey](const ItemInventoryStruct& item) { return item.ItemKey == itemKey; });
    if (isInside && IsListed(key, info)) return info.Shop_Category_Type;
  }
  return std::nullopt;
}

double ShopOfferSystem::GetAdWaitSeconds(std::string_view shopKey) {
  const ShopPackageInfo* info = InfoOf(shopKey);
  if (!info || info->Purchase_Type != PurchaseEnum::Ad) return 0;
  return WithFilms(shopKey, *info, false, [](const Tries& films) { return films.GetWaitSeconds(); });
}

bool ShopOfferSystem::IsOver(std::string_view shopKey) {
  const ShopPackageInfo* info = InfoOf(shopKey);
  if (!info || PurchaseCheckSystem::IsLimitOver(shopKey)) return true;
  return info->Purchase_Type == PurchaseEnum::Ad &&
         WithFilms(shopKey, *info, false, [](const Tries& films) { return films.IsOver(); });
}

bool ShopOfferSystem::IsTakeable(std::string_view shopKey) {
  const ShopPackageInfo* info = InfoOf(shopKey);
  if (!info || IsOver(shopKey)) return false;
  return info->Purchase_Type == PurchaseEnum::Free ||
         (info->Purchase_Type == PurchaseEnum::Ad && GetAdWaitSeconds(shopKey) <= 0);
}

bool ShopOfferSystem::IsSomethingToTake(ShopCategoryEnum category) {
  return std::ranges::any_of(ShopSTO::GetInstance().ShopAllPackageDic, [&](const auto& row) {
    const ShopPackageInfo& info = row.Value;
    const bool isFree = info.Purchase_Type == PurchaseEnum::Free ||
                        (info.Purchase_Type == PurchaseEnum::Ad && GetDataRealTime.IsAdPass);
    return isFree && info.Shop_Category_Type == category && IsOpen(info) && IsTakeable(row.Key);
  });
}

void ShopOfferSystem::OnPackagePurchaseButton(const std::string& shopKey, const Action& whenChanged) {
  const ShopPackageInfo* info = InfoOf(shopKey);
  if (!info) return;
  if (IsOver(shopKey)) return Alert::FlowNotice::Key(LimitOver);
  if (!IsOpen(*info)) return whenChanged();  // its time has just run out
  switch (info->Purchase_Type) {
    case PurchaseEnum::Cash:
      return PurchaseManager::GetInstance().OnPurchase(shopKey, whenChanged);
    case PurchaseEnum::Free:
      TakeFree(shopKey);
      return whenChanged();
    case PurchaseEnum::Ad:
      if (GetAdWaitSeconds(shopKey) > 0) return Alert::FlowNotice::Key("Lang_Gacha_UI_Wait_Time");
      return AdManager::GetInstance().OnShowAd(Action::Free([shopKey, info, whenChanged] {
                                                 TakeForFilm(shopKey, *info);
                                                 whenChanged();
                                               }),
                                               AdTrackingEnum::Shop);
    case PurchaseEnum::Mileage:
      return;
  }
}

bool ShopDailyGiftSystem::IsCanClaimShopInventorySpecialDailyReward() {
  return !Period::Day.IsNow(GetData::PlayerPurchaseData().ShopInventorySpecialDailyRewardLastClaimDateInt);
}

void ShopDailyGiftSystem::OnClickDailyReward() {
  if (!IsCanClaimShopInventorySpecialDailyReward()) return;
  ObscuredInt& last = GetData::PlayerPurchaseData().ShopInventorySpecialDailyRewardLastClaimDateInt;
  ItemTransaction{
      .Gains = ItemPackSystem::GetItemPackList(ShopSTO::GetInstance().Shop_Setting_Info.Daily_Reward_Item_Pack_Key),
      .Toast = GainToast::Popup,
      .Change = [&] { last = Period::Day.NumberOf(); }}
      .Run();
}

ItemAmounts MileageUseSystem::GetPrice(std::string_view shopKey, int64_t times) {
  const ShopPackageInfo* info = InfoOf(shopKey);
  return info ? Times(info->Price_Item_Pack_Key, times) : ItemAmounts();
}

ItemAmounts MileageUseSystem::GetGoods(std::string_view shopKey, int64_t times) {
  const ShopPackageInfo* info = InfoOf(shopKey);
  return info ? Times(info->Product_Pack_Key, times) : ItemAmounts();
}

int64_t MileageUseSystem::GetMostTimes(std::string_view shopKey) {
  const ItemAmounts price = GetPrice(shopKey);
  if (price.empty()) return 0;
  const ItemInventoryStruct& item = *price.begin();
  const int64_t payable = ItemInventoryRecordSystem::GetItemAmount(item.ItemKey) / item.Amount;
  const int64_t total = PurchaseDataInfoSystem::GetTotalLimitCount(shopKey);
  const int64_t left = total - PurchaseDataInfoSystem::GetCurrentLimitCount(shopKey);
  return total > 0 ? std::clamp<int64_t>(left, 0, payable) : payable;
}

bool MileageUseSystem::IsUseSlider(std::string_view shopKey) {
  const ShopMileageExchangeInfo* info = ShopSTO::GetInstance().ShopMileageExchangeInfoDic.Find(shopKey);
  return info && info->Is_Use_Slider;
}

bool MileageUseSystem::OnUseMileage(std::string_view shopKey, int64_t times) {
  const ItemAmounts price = GetPrice(shopKey, times), goods = GetGoods(shopKey, times);
  if (times < 1 || price.empty() || goods.empty()) return false;
  const auto refuse = [](std::string_view why) {
    Alert::FlowNotice::Key(why);
    return false;
  };
  if (PurchaseCheckSystem::IsLimitOver(shopKey, times)) return refuse(LimitOver);
  if (ShopOfferSystem::HasOwnedCostume(goods)) return refuse("Lang_Shop_Inventory_UI_Alert_Aready_Have_Skin");
  const bool isCounted = InfoOf(shopKey)->Purchase_Limit_Type != PurchaseLimitEnum::None;
  const auto note = [&] {
    if (isCounted) PurchaseDataInfoSystem::SetAddPurchaseRecord(shopKey, times);  // each has its own
  };
  return ItemTransaction{.Price = price, .Gains = goods, .Change = note}.Run();
}

}  // namespace Tovalen

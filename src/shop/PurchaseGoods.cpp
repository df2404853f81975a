#include "shop/PurchaseGoods.h"

#include "common/ui/Alert.h"
#include "engine/Number.h"
#include "item/ItemPack.h"
#include "post/PostTable.h"
#include "post/Postbox.h"
#include "shop/MonthlyCards.h"
#include "shop/PurchaseRecords.h"
#include "shop/ShopInfo.h"

namespace Tovalen {
namespace {

Dic<std::string, void (*)(std::string_view)> listeners;

ItemAmounts PackOf(std::string_view packKey) {
  return ItemPackSystem::GetItemPackList(packKey);
}

// The goods alone, without the record of the purchase.
std::optional<PostGoods> GoodsOf(const std::string& shopKey) {
  const ShopSTO& table = ShopSTO::GetInstance();
  if (const ShopPackageInfo* package = table.ShopAllPackageDic.Find(shopKey)) {
    const ItemAmounts items = PurchaseGoods::OfPackage(*package);
    if (items.empty() && package->Shop_Category_Type != ShopCategoryEnum::Etc) return std::nullopt;
    return PostGoods{items};
  }
  if (const ShopMonthlyInfo* card = table.ShopMonthlyInfoDic.Find(shopKey)) {
    const ItemAmounts items = PackOf(card->Immediately_Reward_Pack_Key);
    if (items.empty()) return std::nullopt;
    return PostGoods{items, [shopKey] { PurchaseMonthlyRecordSystem::OnPurchase(shopKey); }};
  }
  if (ShopInfoSystem::GetShopProductType(shopKey) == ShopProductEnum::None) return std::nullopt;
  return PostGoods{};  // a pass: to have bought it is all
}

void OnBought(const std::string& shopKey, const std::string& context) {
  if (shopKey == PostAdRemoveDailySendSystem::ShopKey && !PurchaseCheckSystem::IsPurchased(shopKey)) {
    PostAdRemoveDailySendSystem::OnSendAdRemoveDailyPostOnPurchaseDay();
  }
  PurchaseDataInfoSystem::SetAddPurchaseRecord(shopKey);
  if (const auto* listener = listeners.Find(shopKey)) (*listener)(context);
}

PostGoods WithRecord(PostGoods goods, const std::string& shopKey, const std::string& context = "") {
  goods.Change = [shopKey, context, change = std::move(goods.Change)] {
    OnBought(shopKey, context);
    if (change) change();
  };
  return goods;
}

}  // namespace

void PurchaseGoods::WhenBought(std::string_view shopKey, void (*listener)(std::string_view context)) {
  listeners[shopKey] = listener;
}

void PurchaseGoods::AddPass(std::vector<std::string>& owned, std::string_view season,
                            const std::vector<std::string>& notOver) {
  const auto isNew = [&owned](std::string_view key) { return std::ranges::count(owned, key) == 0; };
  const bool isFirst = !season.empty() && isNew(season);
  if (isFirst) owned.emplace_back(season);
  if (isFirst && std::ranges::count(notOver, season) > 0) return;
  const auto next = std::ranges::find_if(notOver, isNew);
  if (next != notOver.end()) owned.push_back(*next);
}

ItemAmounts PurchaseGoods::OfPackage(const ShopPackageInfo& info) {
  ItemAmounts items = PackOf(info.Product_Pack_Key);
  if (items.empty()) return items;  // what comes on top isn't worth the price
  for (const ItemInventoryStruct& item : PackOf(info.Reward_Pack_Key)) items.Add(item.ItemKey, item.Amount);
  return items;
}

// At once, or by a letter, which brings goods alone: a pass begins when it is bought.
std::optional<PostGoods> PurchaseGoods::OfFreeOffer(const std::string& shopKey) {
  std::optional<PostGoods> goods = GoodsOf(shopKey);
  const ShopPackageInfo* package = ShopSTO::GetInstance().ShopAllPackageDic.Find(shopKey);
  const bool isByLetter = package && package->Shop_Send_Type == ShopSendEnum::Post && !listeners.Contains(shopKey);
  if (!goods || goods->Items.empty() || !isByLetter) return goods;
  const std::string amount = FormatNumber(goods->Items.begin()->Amount, "#,##0");
  return PostGoods{{}, [shopKey, title = package->Title_Language_Key, amount] {
                     PostRecordSystem::OnAddPurchaseShopItemToPost(shopKey, title, amount);
                     Alert::FlowNotice::Key("Lang_Purchase_System_Success_Desc");
                   }};
}

std::optional<PostGoods> PurchaseGoods::OfOrder(const std::string& shopKey, const std::string& context) {
  std::optional<PostGoods> goods = OfFreeOffer(shopKey);
  if (!goods) return std::nullopt;
  return WithRecord(std::move(*goods), shopKey, context);
}

// What was bought in the shop has its record since. Letters of the operators may bring anything, also again and again: the
// days of a card, the pass of the next week. Only a card for ever can't be had twice.
std::optional<PostGoods> PurchaseGoods::OfLetter(const std::string& shopKey) {
  const bool isOwned = PurchaseCheckSystem::IsPurchased(shopKey);
  if (isOwned && PurchaseMonthlyCheckSystem::IsForeverType(shopKey)) return PostGoods{};
  std::optional<PostGoods> goods = GoodsOf(shopKey);
  const bool isCard = ShopInfoSystem::GetShopProductType(shopKey) == ShopProductEnum::MonthlySubscribe;
  const bool isBoughtAgain = isCard || listeners.Contains(shopKey);
  if (!goods || (isOwned && !isBoughtAgain)) return goods;
  return WithRecord(*goods, shopKey);
}

}  // namespace Tovalen

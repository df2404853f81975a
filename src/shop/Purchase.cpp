#include "shop/Purchase.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/ui/Alert.h"
#include "common/ui/ServerLoadingUI.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ShopRecords.h"
#include "item/ItemTransaction.h"
#include "server/EventLog.h"
#include "server/Grants.h"
#include "services/PlayerService.h"
#include "services/Services.h"
#include "services/StoreService.h"
#include "shop/PurchaseGoods.h"
#include "shop/PurchaseRecords.h"
#include "shop/ShopInfo.h"

namespace Tovalen {
namespace {

constexpr double SecondsToNextTry = 60;

void Notice(std::string_view notice) {
  Alert::FlowNotice::Key(notice);
}

bool Pay(const Grant& grant) {
  std::vector<std::string>& paid = GetData::PlayerPurchaseData().IosProcessedTransactionIds;
  if (std::ranges::find(paid, grant.Id) != paid.end()) return true;
  PurchaseOrder order;
  FromJson(grant.Json, order);
  // What was paid for decides. The shop key of an order is only what some game has said that it wants.
  const std::string shopKey = ShopInfoSystem::GetShopKeyByProductId(order.ProductId);
  const std::optional<PostGoods> goods = PurchaseGoods::OfOrder(shopKey, order.Context);
  if (!goods) return false;
  const auto change = [&] {
    paid.push_back(grant.Id);
    goods->Change();
  };
  const auto log = [&] { ServerEventLogSystem::OnPurchaseLog(GetDataRealTime.CurrentMarket, order.ProductId); };
  return ItemTransaction{.Gains = goods->Items, .Change = change, .Log = log}.Run();
}

Routine FinishOnceConfirmed(Call<Done> confirmed, std::string transactionId) {
  co_await confirmed;
  if (!confirmed.Answer().IsError()) Services::Get().Store.Finish(transactionId);
}

}  // namespace

void PurchaseManager::OnInit() {
  Grants::AddKind("Purchase", &Pay);
  PostClaimSystem::OnSetShop(&PurchaseGoods::OfLetter);
  ServerEventLogSystem::PayerTier = [] { return NameOf(PurchaseDataInfoSystem::GetPayerTier()); };
}

void PurchaseManager::OnStartPlay() {
  Services::Get().Store.Paid.Replace(this, [this] { TakeOpenOrders(); });
  LoadProducts();
  TakeOpenOrders();
}

bool PurchaseManager::IsSold(std::string_view shopKey) const {
  const std::optional<ShopProduct> product = ShopInfoSystem::FindProduct(shopKey);
  return product && (prices.empty() || prices.Contains(product->StoreId));
}

std::string PurchaseManager::GetLocalPrice(std::string_view storeId) const {
  const std::string* price = prices.Find(storeId);
  return price ? *price : "";
}

void PurchaseManager::OnPurchase(std::string_view shopKey, const Action& whenBought, std::string_view context) {
  if (buying.IsRunning()) return;
  std::optional<ShopProduct> product = ShopInfoSystem::FindProduct(shopKey);
  if (!product) {
    CustomLog::ErrorStop("[Purchase] money doesn't buy " + std::string(shopKey));
    return Notice("Lang_Default_Server_Error");
  }
  buying = Buy(std::move(*product), std::string(context), whenBought);
}

void PurchaseManager::OnPurchasePass(std::string_view shopKey, const Action& whenBought, std::string_view season) {
  const auto tell = [whenBought] {
    Notice("Lang_Item_Shop_Game_Pass_System_Purchase_Complete");
    whenBought();
  };
  OnPurchase(shopKey, Action::Free(tell), season);
}

Routine PurchaseManager::Buy(ShopProduct product, std::string context, Action whenBought) {
  const ServerCover cover(GetWord::Key("Lang_Default_Pay_Loading"));
  if (!prices.Contains(product.StoreId)) co_await LoadProducts();
  if (!prices.Contains(product.StoreId)) co_return Notice("Lang_Default_Server_Error");
  whenPaid[product.StoreId] = whenBought;
  co_await TakeOpenOrders();
  if (!isTold) co_return Notice("Lang_Default_Server_Error");  // perhaps it is paid already
  if (!whenPaid.Contains(product.StoreId)) co_return;  // an earlier payment for it has just come
  if (onTheirWay.contains(product.StoreId)) co_return Notice("Lang_Purchase_System_Later");
  const PurchaseOrder order{product.StoreId, product.ShopKey, context};
  const Call<std::string> note = Services::Get().Player.NoteOrder(order, DataManager::GetInstance().UseServerNo);
  co_await note;
  if (!note.Answer().IsFound()) co_return Notice("Lang_Default_Server_Error");

  const Call<StoreOrder> payment = Services::Get().Store.Buy(product.StoreId, note.Answer().Value);
  co_await payment;
  const Answer<StoreOrder>& paid = payment.Answer();
  if (paid.IsAbsent()) co_return;
  if (paid.IsError() && !paid.IsTimedOut()) {
    CustomLog::ErrorStop("[Purchase] " + product.ShopKey + ": " + paid.Error.Report);
    co_return Notice("Lang_Purchase_System_Purchase_Failed");
  }
  if (paid.IsTimedOut()) TakeOpenOrders();  // perhaps only the answer got lost
  if (!paid.Value.Receipt.empty()) co_await TakeOrder(paid.Value);
  if (!whenPaid.Contains(product.StoreId)) co_return;
  onTheirWay.insert(product.StoreId);
  Notice("Lang_Purchase_System_Later");
}

Routine PurchaseManager::LoadProducts() {
  std::vector<std::string> ids;
  for (const ShopProduct& product : ShopInfoSystem::GetProducts()) ids.push_back(product.StoreId);
  const Call<std::vector<StoreProduct>> call = Services::Get().Store.GetProducts(ids);
  co_await call;
  if (!call.Answer().IsFound()) co_return;
  for (const StoreProduct& product : call.Answer().Value) prices[product.Id] = product.Price;
  for (const std::string& id : ids) {
    if (!prices.Contains(id)) CustomLog::ErrorStop("[Purchase] the store doesn't sell " + id);
  }
}

Routine PurchaseManager::TakeOpenOrders() {
  const Call<std::vector<StoreOrder>> open = Services::Get().Store.GetOpenOrders();
  co_await open;
  isTold = open.Answer().IsFound();
  if (!isTold) co_return;
  onTheirWay.clear();
  std::vector<Routine> taking;
  for (const StoreOrder& order : open.Answer().Value) {
    if (order.Receipt.empty()) {
      onTheirWay.insert(order.ProductId);
    } else {
      taking.push_back(TakeOrder(order));
    }
  }
  for (const Routine& one : taking) co_await one;
}

Routine PurchaseManager::TakeOrder(StoreOrder order) {
  const Call<Grant> call = Services::Get().Player.RedeemReceipt(order.Receipt, DataManager::GetInstance().UseServerNo);
  co_await call;
  const Answer<Grant>& grant = call.Answer();
  if (grant.IsFound()) {
    const auto confirm = [id = grant.Value.Id, transaction = order.TransactionId] {
      const Call<Done> confirmed = Services::Get().Player.ConfirmGrant(id);
      FinishOnceConfirmed(confirmed, transaction);
      return confirmed;
    };
    const bool isNew = !Grants::IsTaken(grant.Value.Id);
    const bool isTaken = Grants::Take(
        grant.Value.Id, [&] { return Pay(grant.Value); }, confirm, ServerSaveType::PurchaseForceSave);
    if (isNew && isTaken) TellBuyer(order.ProductId);
  } else if (grant.IsAbsent()) {
    Services::Get().Store.Finish(order.TransactionId);
  } else {
    CustomLog::ErrorStop("[Purchase] " + order.ProductId + " stays open: " + grant.Error.Report);
    if (grant.Error.Code == ServiceError::InvalidParams) co_return;  // nobody paid it
    onTheirWay.insert(order.ProductId);
    if (!waiting.IsRunning()) waiting = TryAgain();
  }
}

void PurchaseManager::TellBuyer(const std::string& storeId) {
  onTheirWay.erase(storeId);
  const Action* action = whenPaid.Find(storeId);
  if (!action) return;
  const Action tell = *action;
  whenPaid.Remove(storeId);
  tell();
}

Routine PurchaseManager::TryAgain() {
  co_await RealSeconds(SecondsToNextTry);
  TakeOpenOrders();
}

}  // namespace Tovalen

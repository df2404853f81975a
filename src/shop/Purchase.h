// The way of everything that is bought with money, paid exactly once whatever breaks off:
//
//   PurchaseManager::GetInstance().OnPurchase(shopKey, {this, &Screen::OnRefreshUI});
//
//   1. the game's service notes the order, 2. the store takes the money, 3. the service checks the receipt and makes a
//   grant of the order, 4. the game pays it (PurchaseGoods.h) and saves; then the service hears of it, and the store last.
//
// What is open is asked for at each start, and when a payment comes late. What was bought on another server of the game
// waits there.
#pragma once

#include "engine/Action.h"
#include "engine/data/Dic.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

struct ShopProduct;
struct StoreOrder;

class PurchaseManager : public Singleton<PurchaseManager> {
 public:
  void OnInit();
  void OnStartPlay();

  // Who can't buy it is told why; one purchase at a time. The context is kept with the order, such as the week for which a
  // pass is bought. The action runs once the player has it, which may be minutes later. Until then the same isn't sold again.
  void OnPurchase(std::string_view shopKey, const Action& whenBought = {}, std::string_view context = {});

  // Tells the player, too, that the pass is his now.
  void OnPurchasePass(std::string_view shopKey, const Action& whenBought, std::string_view season = {});

  bool IsSold(std::string_view shopKey) const;  // not what the store says it doesn't know
  std::string GetLocalPrice(std::string_view storeId) const;  // blank: the store leaves it to the game

 private:
  Routine Buy(ShopProduct product, std::string context, Action whenBought);
  Routine LoadProducts();
  Routine TakeOpenOrders();
  Routine TakeOrder(StoreOrder order);
  void TellBuyer(const std::string& storeId);
  Routine TryAgain();

  Dic<std::string, std::string> prices;  // of all that the store sells, by its ids
  std::set<std::string> onTheirWay;  // what was ordered, and isn't paid or not yet given
  bool isTold = false;  // the store said last time which orders are open
  Dic<std::string, Action> whenPaid;
  Routine buying, waiting;
};

}  // namespace Tovalen

// The shop from which the device has the game, and which takes money for what the game sells.
#pragma once

#include "engine/Action.h"
#include "services/Call.h"

namespace Tovalen {

struct StoreProduct {
  std::string Id;
  std::string Price;  // as the store writes it; empty: it leaves that to the game
};

// One payment. The store keeps it until the game says that the player has what he paid for.
struct StoreOrder {
  std::string TransactionId;
  std::string ProductId;
  std::string Receipt;  // the proof for PlayerService::RedeemReceipt; empty: it isn't paid yet
};

class StoreService {
 public:
  virtual ~StoreService() = default;

  virtual Call<std::vector<StoreProduct>> GetProducts(const std::vector<std::string>& ids) = 0;  // those that it sells

  // Asks the player itself, which may take minutes; absent when he thinks better of it. The receipt holds the id that the
  // game's service gave to the order.
  virtual Call<StoreOrder> Buy(std::string_view productId, std::string_view orderId) = 0;

  virtual Call<std::vector<StoreOrder>> GetOpenOrders() = 0;  // not finished; also those that aren't paid yet
  virtual Call<Done> Finish(std::string_view transactionId) = 0;
  Event Paid;  // an order is paid for which no call waits any longer; it's one of the open ones

  // The shop asks the player to rate the game, or thinks it too early. Found: its part is over, whatever it was.
  virtual Call<Done> RequestReview() = 0;
};

}  // namespace Tovalen

#include "services/StoreService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

// Takes play money. Payments belong to the device, as they do in the shops of real ones.
class LocalStore : public StoreService {
 public:
  explicit LocalStore(LocalServer& server) : server(server), data(server.Data) {}

  Call<std::vector<StoreProduct>> GetProducts(const std::vector<std::string>& ids) override {
    using Products = std::vector<StoreProduct>;
    return server.Run<Products>("GetProducts", "", [&] {
      std::optional<Products> sold(std::in_place);
      for (const std::string& id : ids) {
        const auto price = server.StorePrices.find(id);
        if (price == server.StorePrices.end()) sold->push_back({.Id = id});
        if (price != server.StorePrices.end() && price->second) sold->push_back({.Id = id, .Price = *price->second});
      }
      return sold;
    });
  }

  Call<StoreOrder> Buy(std::string_view productId, std::string_view orderId) override {
    const Call<StoreOrder> call = Call<StoreOrder>::Begin(LongestSheet);
    const Fault fate = server.Begin("Buy", productId);
    if (fate.IsLost) return call;
    const auto end = [this, call, fate, product = std::string(productId), order = std::string(orderId)](Payment how) {
      Answer<StoreOrder> answer;
      if (how == Payment::None) {
        answer.End = CallEnd::Absent;
      } else {
        server.Try({}, answer, [&] {
          answer.Value = Pay(product, order, how == Payment::Later);
          answer.End = CallEnd::Found;
        });
      }
      server.Deliver(fate, [this, call, answer] {
        const bool isTooLate = call.IsDone() && answer.IsFound();
        isTooLate ? Paid.Run() : call.End(answer);
      });
    };
    Answer<StoreOrder> refused;
    server.Try(fate, refused, [&] { server.AskToPay ? server.AskToPay(productId, end) : end(Payment::Now); });
    if (refused.IsError()) server.Deliver(fate, [call, refused] { call.End(refused); });
    return call;
  }

  Call<std::vector<StoreOrder>> GetOpenOrders() override {
    using Orders = std::vector<StoreOrder>;
    return server.Run<Orders>("GetOpenOrders", "", [&] {
      std::optional<Orders> open(std::in_place);
      // Nobody waits longer for having set the clock back meanwhile.
      data.Run("UPDATE payment SET due = ?2 WHERE device = ?1 AND due > ?2",
               {server.DevicePath, server.Now().AddSeconds(SecondsToLater).Format()});
      Database::Rows rows = data.Query(
          "SELECT id, product, receipt, due > ?2 FROM payment WHERE device = ?1 AND NOT finished ORDER BY rowid",
          {server.DevicePath, server.Now().Format()});
      while (rows.Next()) {
        const bool isLater = rows.Int(3) != 0;
        if (isLater) TellOncePaid();
        open->push_back({rows.Text(0), rows.Text(1), isLater ? "" : rows.Text(2)});
      }
      return open;
    });
  }

  Call<Done> Finish(std::string_view transactionId) override {
    return server.Run<Done>("Finish", "", [&] {
      data.Run("UPDATE payment SET finished = 1 WHERE device = ?1 AND id = ?2", {server.DevicePath, transactionId});
    });
  }

  Call<Done> RequestReview() override {
    const Call<Done> call = Call<Done>::Begin(LongestSheet);
    const Fault fate = server.Begin("RequestReview", "");
    if (fate.IsLost) return call;
    const auto end = [this, call, fate](int stars) {
      Answer<Done> answer;
      answer.End = CallEnd::Found;
      server.Try({}, answer, [&] {
        if (stars > 0) {
          data.Run("INSERT OR REPLACE INTO review(device, stars) VALUES(?1, ?2)", {server.DevicePath, stars});
        }
      });
      server.Deliver(fate, [call, answer] { call.End(answer); });
    };
    Answer<Done> refused;
    server.Try(fate, refused, [&] { server.AskForReview ? server.AskForReview(end) : end(0); });
    if (refused.IsError()) server.Deliver(fate, [call, refused] { call.End(refused); });
    return call;
  }

 private:
  using Payment = LocalServer::Payment;
  static constexpr double LongestSheet = 600;
  static constexpr double SecondsToLater = 20;

  // A receipt can't be guessed by who knows the order.
  StoreOrder Pay(const std::string& product, const std::string& order, bool isLater) {
    const std::string id = *data.Text("SELECT lower(hex(randomblob(8)))", {});
    const std::string receipt = *data.Text("SELECT lower(hex(randomblob(16)))", {});
    const DateTime due = server.Now().AddSeconds(isLater ? SecondsToLater : 0);
    data.Run(
        "INSERT INTO payment(id, device, product, order_id, receipt, due, finished) VALUES(?1, ?2, ?3, ?4, ?5, ?6, 0)",
        {id, server.DevicePath, product, order, receipt, due.Format()});
    if (isLater) TellOncePaid();
    return {id, product, isLater ? "" : receipt};
  }

  void TellOncePaid() {
    server.Deliver({.Delay = SecondsToLater + 1}, [this] { Paid.Run(); });
  }

  LocalServer& server;
  Database& data;
};

}  // namespace

std::shared_ptr<StoreService> MakeLocalStore(LocalServer& server) {
  return std::make_shared<LocalStore>(server);
}

}  // namespace Tovalen

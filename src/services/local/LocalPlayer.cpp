#include "engine/Codec.h"
#include "services/PlayerService.h"
#include "services/local/Inhabitants.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

constexpr const char* DefaultLanguage = "en";
constexpr int LongestAvatar = 2000;

// An account has its ids from the id under which it was made, so that it comes back as the same one when the database
// was lost: what the device has saved belongs to that id.
struct AccountIds {
  explicit AccountIds(std::string_view customId) {
    std::string digits = Sha256Hex(customId);
    for (char& digit : digits) digit = static_cast<char>(std::toupper(digit));
    PlayFabId = digits.substr(0, 16);
    EntityId = digits.substr(16, 16);
  }
  std::string PlayFabId;
  std::string EntityId;
};

class LocalPlayer : public PlayerService {
 public:
  explicit LocalPlayer(LocalServer& server) : server(server), data(server.Data) {}

  Call<LoginResult> LoginWithCustomID(const LoginRequest& request) override {
    return server.Run<LoginResult>("LoginWithCustomID", "", [&]() -> std::optional<LoginResult> {
      CheckProof(request.CustomId);
      const AccountIds ids(request.CustomId);
      LoginResult result{ids.PlayFabId, ids.EntityId};
      if (request.CreateAccount) {
        result.NewlyCreated = data.Run("INSERT OR IGNORE INTO player(id, custom_id, language) VALUES(?1, ?2, ?3)",
                                       {ids.PlayFabId, request.CustomId, DefaultLanguage}) > 0;
      }
      Database::Rows rows =
          data.Query("SELECT banned, display_name, avatar FROM player WHERE id = ?1", {ids.PlayFabId});
      if (!rows.Next()) return std::nullopt;
      if (rows.Int(0) != 0) throw ServiceError::Of(ServiceError::AccountBanned, "the account is banned");
      if (request.GetPlayerProfile) result.InfoResultPayload = {PlayerProfile{rows.Text(1), rows.Text(2)}};
      server.PlayerId = ids.PlayFabId;
      entityId = ids.EntityId;
      return result;
    });
  }

  Call<DateTime> GetTime() override {
    return server.Run<DateTime>("GetTime", "", [&] { return std::optional(server.Now()); });
  }

  Call<std::string> GetUserData(std::string_view key, std::string_view otherPlayFabId) override {
    return server.Run<std::string>("GetUserData", key, [&] {
      const std::string& me = server.LoggedInPlayer();
      return data.Text("SELECT value FROM user_data WHERE player = ?1 AND key = ?2 AND (public OR player = ?3)",
                       {otherPlayFabId.empty() ? me : otherPlayFabId, key, me});
    });
  }

  Call<Done> UpdateUserData(std::string_view key, std::string_view value, UserDataPermission permission) override {
    return server.Run<Done>("UpdateUserData", key, [&] {
      data.Run("INSERT OR REPLACE INTO user_data(player, key, value, public) VALUES(?1, ?2, ?3, ?4)",
               {server.LoggedInPlayer(), key, value, permission == UserDataPermission::Public});
    });
  }

  Call<Done> UpdateUserTitleDisplayName(std::string_view name) override {
    return server.Run<Done>("UpdateUserTitleDisplayName", name, [&] {
      LocalServer::CheckText(name, ShortestName, LongestName);
      if (std::ranges::count(Inhabitants::All(), name, &Inhabitant::Name) > 0) {
        throw ServiceError::Of(ServiceError::NameNotAvailable, "an inhabitant has the name");
      }
      const int changed =
          data.Run("UPDATE OR IGNORE player SET display_name = ?2 WHERE id = ?1", {server.LoggedInPlayer(), name});
      if (changed == 0) throw ServiceError::Of(ServiceError::NameNotAvailable, "the name is taken");
    });
  }

  Call<Done> UpdateAvatarUrl(std::string_view avatar) override {
    return server.Run<Done>("UpdateAvatarUrl", avatar, [&] {
      LocalServer::CheckText(avatar, 0, LongestAvatar);
      data.Run("UPDATE player SET avatar = ?2 WHERE id = ?1", {server.LoggedInPlayer(), avatar});
    });
  }

  Call<Done> SetProfileLanguage(std::string_view entity, std::string_view language) override {
    return server.Run<Done>("SetProfileLanguage", language, [&] {
      const std::string& me = server.LoggedInPlayer();
      if (entity != entityId) throw ServiceError::Of(0, "the profile belongs to somebody else");
      data.Run("UPDATE player SET language = ?2 WHERE id = ?1", {me, language});
    });
  }

  Call<std::string> GetTitleData(std::string_view key) override {
    return server.Run<std::string>("GetTitleData", key, [&] {
      server.LoggedInPlayer();
      return data.Text("SELECT value FROM title_data WHERE key = ?1", {key});
    });
  }

  Call<std::vector<TitleNewsItem>> GetTitleNews() override {
    using News = std::vector<TitleNewsItem>;
    return server.Run<News>("GetTitleNews", "", [&] {
      std::optional<News> news(std::in_place);
      Database::Rows rows = data.Query(
          "SELECT text ->> 'Title', text ->> 'Body', time FROM (SELECT coalesce(json -> language, json -> ?2) AS text,"
          " json ->> 'Timestamp' AS time FROM news, player WHERE player.id = ?1) ORDER BY time DESC LIMIT 10",
          {server.LoggedInPlayer(), DefaultLanguage});
      while (rows.Next()) {
        news->push_back({rows.Text(0), rows.Text(1), DateTime::FromIso(rows.Text(2)).value_or(DateTime())});
      }
      return news;
    });
  }

  // Published as documents: {"Coupon": {CODE: {"ItemId": ..., "DisplayName": ...}}}
  Call<Grant> RedeemCoupon(std::string_view code, int serverNo) override {
    return server.Run<Grant>("RedeemCoupon", code, [&] {
      const std::optional<std::string> coupon =
          data.Text("SELECT json FROM document WHERE collection = 'Coupon' AND id = ?1", {code});
      if (!coupon) throw ServiceError::Of(ServiceError::CouponCodeNotFound, "there is no such code");
      std::optional<Grant> grant({"Coupon-" + std::string(code), "Coupon", *coupon});
      if (!server.Give(*grant, serverNo)) {
        throw ServiceError::Of(ServiceError::CouponCodeAlreadyRedeemed, "the player has used it");
      }
      return grant;
    });
  }

  Call<std::string> NoteOrder(const PurchaseOrder& order, int serverNo) override {
    return server.Run<std::string>("NoteOrder", order.ShopKey, [&] {
      const std::string& me = server.LoggedInPlayer();
      const std::optional<std::string> id = data.Text("SELECT lower(hex(randomblob(16)))", {});
      data.Run("INSERT INTO purchase(id, player, server, product, json) VALUES(?1, ?2, ?3, ?4, ?5)",
               {*id, me, serverNo, order.ProductId, ToJson(order)});
      return id;
    });
  }

  Call<Grant> RedeemReceipt(std::string_view receipt, int serverNo) override {
    return server.Run<Grant>("RedeemReceipt", "", [&]() -> std::optional<Grant> {
      const std::string& me = server.LoggedInPlayer();
      std::string transaction, product, order;
      {
        Database::Rows payment =
            data.Query("SELECT id, product, order_id FROM payment WHERE receipt = ?1 AND due <= ?2",
                       {receipt, server.Now().Format()});
        if (!payment.Next()) throw ServiceError::Of(ServiceError::InvalidParams, "nobody paid this receipt");
        transaction = payment.Text(0), product = payment.Text(1), order = payment.Text(2);
      }
      data.InOneStep([&] {
        if (!data.Text("SELECT id FROM purchase WHERE id = ?1 AND product = ?2", {order, product})) {
          order = transaction;  // nobody noted it: it belongs to who comes with it first
          data.Run("INSERT OR IGNORE INTO purchase(id, player, server, product, json) VALUES(?1, ?2, ?3, ?4, ?5)",
                   {order, me, serverNo, product, ToJson(PurchaseOrder{.ProductId = product})});
        }
        data.Run(
            "INSERT OR IGNORE INTO given(player, id, server, kind, json, confirmed)"
            " SELECT player, ?2, server, 'Purchase', json, 0 FROM purchase WHERE id = ?1",
            {order, transaction});
      });
      const std::optional<std::string> json =
          data.Text("SELECT json FROM given WHERE player = ?1 AND id = ?2 AND server = ?3 AND NOT confirmed",
                    {me, transaction, serverNo});
      if (!json) return std::nullopt;
      return Grant{transaction, "Purchase", *json};
    });
  }

  Call<std::vector<Grant>> GetOpenGrants(int serverNo) override {
    using Grants = std::vector<Grant>;
    return server.Run<Grants>("GetOpenGrants", "", [&] {
      std::optional<Grants> open(std::in_place);
      Database::Rows rows = data.Query(
          "SELECT id, kind, json FROM given WHERE player = ?1 AND server = ?2 AND NOT confirmed ORDER BY rowid",
          {server.LoggedInPlayer(), serverNo});
      while (rows.Next()) open->push_back({rows.Text(0), rows.Text(1), rows.Text(2)});
      return open;
    });
  }

  Call<Done> ConfirmGrant(std::string_view id) override {
    return server.Run<Done>("ConfirmGrant", id, [&] {
      data.Run("UPDATE given SET confirmed = 1 WHERE player = ?1 AND id = ?2", {server.LoggedInPlayer(), id});
    });
  }

  Call<Done> WritePlayerEvent(std::string_view eventName, std::string_view body) override {
    return server.Run<Done>("WritePlayerEvent", eventName, [&] {
      data.Run("INSERT INTO event(time, player, name, body) VALUES(?1, ?2, ?3, ?4)",
               {server.Now().Format(), server.LoggedInPlayer(), eventName, body});
      data.Run("DELETE FROM event WHERE id <= last_insert_rowid() - ?1", {LocalServer::RowsKept});
    });
  }

 private:
  // Everybody may know an id; only the device that is signed in as that user may use it.
  void CheckProof(const std::string& customId) {
    if (customId.empty() || customId != server.UserId) throw ServiceError::Of(0, "it is somebody else's account");
    if (data.Text("SELECT id FROM removed_user WHERE id = ?1", {customId})) {
      throw ServiceError::Of(0, "the account was removed");
    }
  }

  LocalServer& server;
  Database& data;
  std::string entityId;
};

}  // namespace

std::shared_ptr<PlayerService> MakeLocalPlayer(LocalServer& server) {
  return std::make_shared<LocalPlayer>(server);
}

}  // namespace Tovalen

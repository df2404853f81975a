// The game account of the player, and what the operators tell all players.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/Record.h"
#include "services/Call.h"

namespace Tovalen {

struct LoginRequest {
  std::string CustomId;  // the id of the identity's user, who has to be signed in on this device
  bool CreateAccount = false;
  bool GetPlayerProfile = false;
};

struct PlayerProfile {
  std::string DisplayName;  // empty until the player has one
  std::string AvatarUrl;
};

struct LoginInfo {
  std::optional<Tovalen::PlayerProfile> PlayerProfile;
};

struct LoginResult {
  std::string PlayFabId;
  std::string EntityId;
  bool NewlyCreated = false;
  std::optional<LoginInfo> InfoResultPayload;  // when the profile was asked for
};

struct TitleNewsItem {
  std::string Title;
  std::string Body;
  DateTime Timestamp;
};

// What a player has got, kept by the service until the game confirms it. See server/Grants.h.
struct Grant {
  std::string Id;  // the same on all devices of the player
  std::string Kind;  // "Coupon", "Purchase"
  std::string Json;  // what it is, for those who know the kind
};

// What somebody is about to buy with money.
struct PurchaseOrder {
  std::string ProductId;  // by which the store knows it
  std::string ShopKey;
  std::string Context;  // what it is bought for, where that can change before it's paid: the week of a pass
  FIELDS(PurchaseOrder, ProductId, ShopKey, Context)
};

enum class UserDataPermission { Private, Public };

// Letters of a display name.
constexpr int ShortestName = 2;
constexpr int LongestName = 16;

class PlayerService {
 public:
  virtual ~PlayerService() = default;

  // All calls below need it. Absent when there is no account and none was to be made.
  virtual Call<LoginResult> LoginWithCustomID(const LoginRequest& request) = 0;

  virtual Call<DateTime> GetTime() = 0;

  // The texts that are kept for a player, by key. Of other players only the public ones are found.
  virtual Call<std::string> GetUserData(std::string_view key, std::string_view otherPlayFabId = {}) = 0;
  virtual Call<Done> UpdateUserData(std::string_view key, std::string_view value, UserDataPermission permission) = 0;

  // NameNotAvailable when another has it, InvalidParams when nobody may be called so.
  virtual Call<Done> UpdateUserTitleDisplayName(std::string_view name) = 0;
  virtual Call<Done> UpdateAvatarUrl(std::string_view avatar) = 0;  // all players may read it
  virtual Call<Done> SetProfileLanguage(std::string_view entityId, std::string_view language) = 0;

  virtual Call<std::string> GetTitleData(std::string_view key) = 0;
  virtual Call<std::vector<TitleNewsItem>> GetTitleNews() = 0;  // in the profile's language, the newest first

  // A code is used up when it is confirmed; until then it is found again. CouponCodeNotFound, CouponCodeAlreadyRedeemed
  virtual Call<Grant> RedeemCoupon(std::string_view code, int serverNo) = 0;

  // Notes for whom, where and what for something is bought, before it's paid. The id goes to the store.
  virtual Call<std::string> NoteOrder(const PurchaseOrder& order, int serverNo) = 0;

  // Makes a grant of kind "Purchase" of what was paid, once, for who ordered it and on his server; its JSON is that of the
  // order. Absent: there is nothing to do here, since it's settled or somebody else's. InvalidParams: nobody paid it.
  virtual Call<Grant> RedeemReceipt(std::string_view receipt, int serverNo) = 0;

  // The grants for this game server that weren't confirmed yet.
  virtual Call<std::vector<Grant>> GetOpenGrants(int serverNo) = 0;
  virtual Call<Done> ConfirmGrant(std::string_view id) = 0;

  // One record of the event log; the body is a JSON object.
  virtual Call<Done> WritePlayerEvent(std::string_view eventName, std::string_view body) = 0;
};

}  // namespace Tovalen

// The game account of the player, and what the operators tell all players.
#pragma once

#include "engine/DateTime.h"
#include "services/Call.h"

namespace Tovalen {

struct LoginRequest {
  std::string CustomId;  // the id of the identity's user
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

// What a code is good for: an item of the operators' catalogue, whose name lists the reward, "Item_Gold,100/Item_Diamond,5".
struct CouponGrant {
  std::string ItemId;
  std::string DisplayName;
};

enum class UserDataPermission { Private, Public };

class PlayerService {
 public:
  virtual ~PlayerService() = default;

  // All calls below need it. Absent when there is no account and none was to be made.
  virtual Call<LoginResult> LoginWithCustomID(const LoginRequest& request) = 0;

  virtual Call<DateTime> GetTime() = 0;

  // The texts that are kept for a player, by key. Of other players only the public ones are found.
  virtual Call<std::string> GetUserData(std::string_view key, std::string_view otherPlayFabId = {}) = 0;
  virtual Call<Done> UpdateUserData(std::string_view key, std::string_view value, UserDataPermission permission) = 0;

  virtual Call<Done> UpdateUserTitleDisplayName(std::string_view name) = 0;  // NameNotAvailable when another has it
  virtual Call<Done> UpdateAvatarUrl(std::string_view avatar) = 0;  // all players may read it
  virtual Call<Done> SetProfileLanguage(std::string_view entityId, std::string_view language) = 0;

  virtual Call<std::string> GetTitleData(std::string_view key) = 0;
  virtual Call<std::vector<TitleNewsItem>> GetTitleNews() = 0;  // in the profile's language, the newest first

  virtual Call<CouponGrant> RedeemCoupon(std::string_view code) = 0;  // CouponCodeNotFound, CouponCodeAlreadyRedeemed

  // One record of the event log; the body is a JSON object.
  virtual Call<Done> WritePlayerEvent(std::string_view eventName, std::string_view body) = 0;
};

}  // namespace Tovalen

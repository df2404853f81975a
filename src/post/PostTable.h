// Letters that the game's own tables send (PostboxSTO): a gift each day, those for new players, those of holidays and
// events, and those that pay for a film.
#pragma once

#include "data/records/PostRecords.h"

namespace Tovalen {

struct PostPushSystem {
  static void OnGiftStarterToPost();  // once
  static void OnGiftDailyToPost();  // on each new day
  static void OnLoadPushToLocalPostbox();  // each one once, when its time has come; asked at the start and each minute
};

// Who has bought the removal of ads gets a letter each day.
struct PostAdRemoveDailySendSystem {
  static constexpr std::string_view ShopKey = "Shop_Package_Ad_Remove";
  static constexpr std::string_view PackKey = "Pack_Post_Ad_Remove_Plus_Daily";

  static void OnSendAdRemoveDailyPostOnPurchaseDay();  // the first
  static void OnSendAdRemoveDailyPost();  // on each new day
};

// Letters that pay for a film lie in no box: they are offered until it was watched.
struct PostAdSystem {
  static std::vector<PostboxPostRowData> GetAdPostListByCheckEndDate();
  static bool IsClaimed(std::string_view adKey);
  static void OnSetClaimed(std::string_view adKey);
};

}  // namespace Tovalen

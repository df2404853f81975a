// Letters to the player, each with something in it. They lie in his save until he opens them or their time is up:
//
//   PostSendSystem::OnSendPostByPackItemKey(PostTitle::Key("Lang_Post_Daily_Title"), "Pack_Daily_Mail", 7);  // days
//   PostSendSystem::OnSendPostByPackItemKey(title, packKey, season.End_Date_Time);
//
// What is in a letter is paid when it is opened, see PostClaim.h.
#pragma once

#include "data/records/PostRecords.h"
#include "engine/DateTime.h"
#include "engine/LiveText.h"
#include "engine/data/NamedEnum.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

// Where the reward of a letter comes from; letters keep the name.
NAMED_ENUM(PostboxOriginEnum, None, Server, Shop, ItemPack, PrivatePostBox, Ad)

// What a letter is called. The game's own words follow the player's language; what a person wrote stays as it is.
struct PostTitle {
  template <std::convertible_to<std::string_view> T>
  PostTitle(const T& written) : Text(std::string_view(written)) {}

  // The value is a number or another language key, whose text may tell an amount.
  static PostTitle Key(std::string_view languageKey, std::string_view value = {}, std::string_view amount = {});

  std::string Text;
  std::vector<std::string> Keys;
};

struct PostSendSystem {
  static void OnSendPostByPackItemKey(const PostTitle& title, std::string_view packKey, int days);
  static void OnSendPostByPackItemKey(const PostTitle& title, std::string_view packKey, DateTime end);
  // What nobody claimed of something that is over, by the language key of its name. Nothing left: no letter.
  static void OnSendLeftBehind(std::string_view nameKey, const ItemAmounts& left);
};

struct PostRecordSystem {
  // Something bought, by the language key of the name that it has in the shop.
  static void OnAddPurchaseShopItemToPost(std::string_view shopKey, std::string_view productKey,
                                          std::string_view amount = {});

  // From the operators to one player.
  static void OnAddPrivateItemToPost(const PostTitle& title, const ItemAmounts& items);
  static void OnAddPrivateShopItemToPost(const PostTitle& title, std::string_view shopKey);

  // Every letter comes in here and gets its number. Say its title and one of ItemRewardList, ShopKey and ItemPackKey.
  static int OnAddPost(PostboxPostRowData post, DateTime end);
  static int OnAddServerPost(PostboxPostRowData post, DateTime start, DateTime end);  // to all players

  static const PostboxPostRowData* GetPostData(int no);  // of either kind; nullptr once it is gone
  static void OnRemovePost(int no);
};

struct PostInfoSystem {
  static LiveText GetPostTitle(const PostboxPostRowData& post);

  // Letters whose time isn't up, in the order in which they came.
  static std::vector<PostboxPostRowData> GetPostListByCheckEndDate();  // the player's own
  static std::vector<PostboxPostRowData> GetServerPostListByCheckEndDate();  // those to everybody
};

struct PostCheckSystem {
  static bool IsOver(const PostboxPostRowData& post);  // by the servers' clock
  static bool IsKept(const PostboxPostRowData& post);  // for ever: somebody paid for it
  static bool IsServerPost(int no);
  static bool IsPossibleClaimEvenOne();  // without a film
  static bool IsHaveShopPostInPostbox(int afterNo = 0);  // 0: whenever it came
};

}  // namespace Tovalen

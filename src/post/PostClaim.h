// Opening letters: what is in one is paid as it is taken out of the box. One that this version of the game can't pay stays.
//
// What somebody bought is paid as the shop says, whose manager tells how at its start:
//
//   PostClaimSystem::OnSetShop(&PurchaseGoods::OfLetter);
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

struct PostboxPostRowData;
enum class GainToast : uint8_t;

struct PostGoods {
  ItemAmounts Items;
  std::function<void()> Change = {};  // what they give besides items: a pass, the days of a card
};

struct PostClaimSystem {
  // The shop says what its products give; nothing for one that it doesn't know.
  using ShopGoods = std::optional<PostGoods> (*)(const std::string& shopKey);
  static void OnSetShop(ShopGoods goodsOf);

  static bool IsPayable(const PostboxPostRowData& post);

  static bool OnClaimPost(int no);  // the player is told
  // Once its film was watched, even if the offer has ended meanwhile.
  static bool OnClaimAdPost(const PostboxPostRowData& offer);

  // All that needs no film, told in one window. How many there were.
  static int OnAllClaimPosts();
};

}  // namespace Tovalen

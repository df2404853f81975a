#include "post/PostClaim.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/ui/Alert.h"
#include "item/ItemManager.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "item/ui/ItemToasts.h"
#include "post/PostTable.h"
#include "post/Postbox.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

PostClaimSystem::ShopGoods shop = nullptr;

// None when the tables lack any of it. A letter may hold nothing but its words.
std::optional<PostGoods> GoodsOf(const PostboxPostRowData& post) {
  if (!post.ShopKey.empty()) return shop ? shop(post.ShopKey) : std::nullopt;
  PostGoods goods{post.ItemPackKey.empty() ? post.ItemRewardList : ItemPackSystem::GetItemPackList(post.ItemPackKey)};
  const auto isKnown = [](const ItemInventoryStruct& item) {
    return ItemManager::GetInstance().KindSys.GetKind(item.ItemKey).Add != nullptr;
  };
  if (goods.Items.empty() && !post.ItemPackKey.empty()) return std::nullopt;
  if (!std::ranges::all_of(goods.Items, isKnown)) return std::nullopt;
  return goods;
}

void Log(const PostboxPostRowData& post, bool isToAll, const ItemAmounts& items) {
  if (!post.PostKey.empty()) return ServerEventLogSystem::OnAdPostClaim(post.PostKey);
  if (isToAll) {
    std::vector<ItemInventoryData> claimed;
    for (const ItemInventoryStruct& item : items) claimed.push_back({.ItemKey = item.ItemKey, .Amount = item.Amount});
    ServerEventLogSystem::OnServerPostClaimLog(post.No, claimed);
    return ServerEventLogSystem::OnPostBoxGetItemLog(post.No);
  }
  if (!post.ShopKey.empty()) return ServerEventLogSystem::OnLocalPostBoxGetShopItemLog(post);
  if (post.ItemPackKey == PostAdRemoveDailySendSystem::PackKey) {
    ServerEventLogSystem::OnAdRemoveDailyClaimLog(post.ItemPackKey);
  }
  if (!post.ItemPackKey.empty()) return ServerEventLogSystem::OnLocalPostBoxGetPackItemLog(post.No.Get(), post);
  ServerEventLogSystem::OnLocalPostBoxGetPrivatePostLog(post.Titles);
}

// The letter is a copy: the one in the box goes.
bool Claim(PostboxPostRowData post, GainToast toast, ItemAmounts* all = nullptr) {
  const std::optional<PostGoods> goods = GoodsOf(post);
  if (!goods) {
    CustomLog::ErrorStop("Post box Item List Setting Fault : " + post.Titles);
    return false;
  }
  const bool isToAll = PostCheckSystem::IsServerPost(post.No);
  const auto change = [&] {
    if (post.PostKey.empty()) PostRecordSystem::OnRemovePost(post.No);
    if (!post.PostKey.empty()) PostAdSystem::OnSetClaimed(post.PostKey);
    if (goods->Change) goods->Change();
  };
  const bool isPaid = ItemTransaction{
      .Gains = goods->Items, .Toast = toast, .Change = change, .Log = [&] {
        Log(post, isToAll, goods->Items);
      }}.Run();
  if (!isPaid || !all) return isPaid;
  for (const ItemInventoryStruct& item : goods->Items) all->Add(item.ItemKey, item.Amount);
  return true;
}

}  // namespace

void PostClaimSystem::OnSetShop(ShopGoods goodsOf) {
  shop = goodsOf;
}

bool PostClaimSystem::IsPayable(const PostboxPostRowData& post) {
  return GoodsOf(post).has_value();
}

bool PostClaimSystem::OnClaimPost(int no) {
  const PostboxPostRowData* post = PostRecordSystem::GetPostData(no);
  if (!post || PostCheckSystem::IsOver(*post)) return false;
  if (Claim(*post, GainToast::Lines)) return true;
  Alert::FlowNotice::Key("Lang_Post_Box_UI_Alert_Update");
  return false;
}

bool PostClaimSystem::OnClaimAdPost(const PostboxPostRowData& offer) {
  return !PostAdSystem::IsClaimed(offer.PostKey) && Claim(offer, GainToast::Lines);
}

int PostClaimSystem::OnAllClaimPosts() {
  std::vector<std::vector<PostboxPostRowData>> lists{PostInfoSystem::GetPostListByCheckEndDate(),
                                                     PostInfoSystem::GetServerPostListByCheckEndDate()};
  if (GetDataRealTime.IsAdPass) lists.push_back(PostAdSystem::GetAdPostListByCheckEndDate());
  ItemAmounts all;
  int count = 0;
  for (std::vector<PostboxPostRowData>& posts : lists) {
    std::ranges::reverse(posts);  // the latest first
    for (const PostboxPostRowData& post : posts) {
      if (IsPayable(post) && Claim(post, GainToast::None, &all)) ++count;
    }
  }
  if (!all.empty()) Alert::ItemGet::ToastPop(all);
  return count;
}

}  // namespace Tovalen

#include "post/Postbox.h"

#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/ui/AlarmManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/TitleRecords.h"
#include "post/PostClaim.h"
#include "post/PostTable.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

using Posts = std::vector<PostboxPostRowData>;

constexpr int PrivateDays = 30;
constexpr int MostOverKept = 100;

Posts& OwnPosts() {
  return GetData::PlayerTitleData().LocalPostboxUseList;
}
Posts& ServerPosts() {
  return GetData::PlayerTitleData().PostboxUseList;
}
std::array<Posts*, 2> AllPosts() {
  return {&OwnPosts(), &ServerPosts()};
}

auto Find(Posts& posts, int no) {
  return std::ranges::find_if(posts, [&](const PostboxPostRowData& post) { return post.No == no; });
}

Posts OpenOf(const Posts& posts) {
  Posts open;
  std::ranges::copy_if(posts, std::back_inserter(open), std::not_fn(&PostCheckSystem::IsOver));
  return open;
}

bool IsAny(const std::function<bool(const PostboxPostRowData& post)>& test) {
  const auto isOne = [&](const PostboxPostRowData& post) { return !PostCheckSystem::IsOver(post) && test(post); };
  return std::ranges::any_of(AllPosts(), [&](const Posts* posts) { return std::ranges::any_of(*posts, isOne); });
}

// Above all that are there, should a damaged save have lost the last one given.
int NextNo() {
  ObscuredInt& last = GetData::PlayerPostData().PostUniqueNo;
  for (const Posts* posts : AllPosts()) {
    for (const PostboxPostRowData& post : *posts) last = std::max<int>(last, post.No);
  }
  return ++last;
}

std::string OriginOf(const PostboxPostRowData& post, PostboxOriginEnum ofItems) {
  if (!post.ShopKey.empty()) return std::string(NameOf(PostboxOriginEnum::Shop));
  return std::string(NameOf(post.ItemPackKey.empty() ? ofItems : PostboxOriginEnum::ItemPack));
}

// Letters whose time is up stay for a while: it was perhaps the clock that was wrong. Once too many lie there, each one that
// comes pushes out the oldest.
void MakeRoom(Posts& posts) {
  if (std::ranges::count_if(posts, &PostCheckSystem::IsOver) <= MostOverKept) return;
  posts.erase(std::ranges::find_if(posts, &PostCheckSystem::IsOver));
}

int Add(Posts& posts, PostboxPostRowData post, DateTime start, DateTime end) {
  MakeRoom(posts);
  const int no = NextNo();
  post.No = no;
  post.StartDateTime = start.Format();
  post.EndDateTime = end.Format();
  posts.push_back(std::move(post));
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  AlarmManager::OnCheck(NewIconObjectEnum::MainIconPostBox);
  return no;
}

DateTime InDays(int days) {
  return GetDateTime::GetServerTime().AddDays(days);
}

std::vector<ItemInventoryData> ListOf(const ItemAmounts& items) {
  std::vector<ItemInventoryData> list;
  for (const ItemInventoryStruct& item : items) list.push_back({.ItemKey = item.ItemKey, .Amount = item.Amount});
  return list;
}

LiveText Say(const std::vector<std::string>& titleKeys) {
  const std::string value = titleKeys.size() > 1 ? titleKeys[1] : "", amount = titleKeys.size() > 2 ? titleKeys[2] : "";
  return GetWord::Key(titleKeys[0], {value.starts_with("Lang_") ? GetWord::Key(value, {amount}) : LiveText(value)});
}

}  // namespace

PostTitle PostTitle::Key(std::string_view languageKey, std::string_view value, std::string_view amount) {
  PostTitle title("");
  title.Keys = {std::string(languageKey), std::string(value)};
  if (!amount.empty()) title.Keys.emplace_back(amount);
  title.Text = Say(title.Keys);
  return title;
}

void PostSendSystem::OnSendPostByPackItemKey(const PostTitle& title, std::string_view packKey, int days) {
  OnSendPostByPackItemKey(title, packKey, InDays(days));
}

void PostSendSystem::OnSendPostByPackItemKey(const PostTitle& title, std::string_view packKey, DateTime end) {
  PostRecordSystem::OnAddPost({.Titles = title.Text, .TitleKeys = title.Keys, .ItemPackKey = std::string(packKey)},
                              end);
}

void PostSendSystem::OnSendLeftBehind(std::string_view nameKey, const ItemAmounts& left) {
  if (!left.empty()) {
    PostRecordSystem::OnAddPrivateItemToPost(PostTitle::Key("Lang_Event_Post_Bonus_Title", nameKey), left);
  }
}

void PostRecordSystem::OnAddPurchaseShopItemToPost(std::string_view shopKey, std::string_view productKey,
                                                   std::string_view amount) {
  const PostTitle title = PostTitle::Key("Lang_Postbox_Local_System_Purchase_Title", productKey, amount);
  const int no = OnAddPost({.Titles = title.Text, .TitleKeys = title.Keys, .ShopKey = std::string(shopKey)},
                           DateTime::Of(9999, 12, 31));
  ServerEventLogSystem::OnLocalShopItemSendLog(no);
}

void PostRecordSystem::OnAddPrivateItemToPost(const PostTitle& title, const ItemAmounts& items) {
  const int no =
      OnAddPost({.Titles = title.Text, .TitleKeys = title.Keys, .ItemRewardList = ListOf(items)}, InDays(PrivateDays));
  ServerEventLogSystem::OnLocalPackItemSendLog(no);
}

void PostRecordSystem::OnAddPrivateShopItemToPost(const PostTitle& title, std::string_view shopKey) {
  const int no =
      OnAddPost({.Titles = title.Text, .TitleKeys = title.Keys, .ShopKey = std::string(shopKey)}, InDays(PrivateDays));
  ServerEventLogSystem::OnLocalShopItemSendLog(no);
}

int PostRecordSystem::OnAddPost(PostboxPostRowData post, DateTime end) {
  post.Origin = OriginOf(post, PostboxOriginEnum::PrivatePostBox);
  return Add(OwnPosts(), std::move(post), GetDateTime::GetServerTime(), end);
}

int PostRecordSystem::OnAddServerPost(PostboxPostRowData post, DateTime start, DateTime end) {
  post.Origin = OriginOf(post, PostboxOriginEnum::Server);
  return Add(ServerPosts(), std::move(post), start, end);
}

LiveText PostInfoSystem::GetPostTitle(const PostboxPostRowData& post) {
  return post.TitleKeys.empty() ? LiveText(post.Titles) : Say(post.TitleKeys);
}

const PostboxPostRowData* PostRecordSystem::GetPostData(int no) {
  for (Posts* posts : AllPosts()) {
    const auto post = Find(*posts, no);
    if (post != posts->end()) return &*post;
  }
  return nullptr;
}

void PostRecordSystem::OnRemovePost(int no) {
  for (Posts* posts : AllPosts()) {
    const auto post = Find(*posts, no);
    if (post == posts->end()) continue;
    posts->erase(post);  // no more than one, should a damaged save have two of a number
    return;
  }
}

std::vector<PostboxPostRowData> PostInfoSystem::GetPostListByCheckEndDate() {
  return OpenOf(OwnPosts());
}

std::vector<PostboxPostRowData> PostInfoSystem::GetServerPostListByCheckEndDate() {
  return OpenOf(ServerPosts());
}

bool PostCheckSystem::IsOver(const PostboxPostRowData& post) {
  const DateTime end = GetDateTime::TryParseUtcDateTimeStr(post.EndDateTime).value_or(DateTime());
  return !IsKept(post) && end < GetDateTime::GetServerTime();
}

bool PostCheckSystem::IsKept(const PostboxPostRowData& post) {
  return !post.ShopKey.empty();
}

bool PostCheckSystem::IsServerPost(int no) {
  return Find(ServerPosts(), no) != ServerPosts().end();
}

bool PostCheckSystem::IsPossibleClaimEvenOne() {
  if (GetDataRealTime.IsAdPass && !PostAdSystem::GetAdPostListByCheckEndDate().empty()) return true;
  return IsAny([](const PostboxPostRowData& post) { return PostClaimSystem::IsPayable(post); });
}

bool PostCheckSystem::IsHaveShopPostInPostbox(int afterNo) {
  return IsAny([afterNo](const PostboxPostRowData& post) { return post.No > afterNo && !post.ShopKey.empty(); });
}

}  // namespace Tovalen

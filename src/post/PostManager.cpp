#include "post/PostManager.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/words/LanguageSystem.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/records/ServerDocuments.h"
#include "data/records/UserInfoData.h"
#include "engine/WordFile.h"
#include "engine/Words.h"
#include "post/PostClaim.h"
#include "post/Postbox.h"
#include "server/EventLog.h"
#include "server/Grants.h"
#include "services/Services.h"

namespace Tovalen {
namespace {

DocumentStore& Documents() {
  return Services::Get().Documents;
}

std::vector<std::string> ListIn(std::string_view text) {
  const std::vector<std::string_view> parts = Split(text, ",");
  return {parts.begin(), parts.end()};
}

// --- To one player ---

// "Item1": "Item_Diamond,500", "Item2": ...
ItemAmounts ItemsOf(const JsonValue& document) {
  ItemAmounts items;
  for (const auto& [name, value] : document.Members()) {
    const std::string text = WithoutBlanks(value.AsText());
    const std::vector<std::string_view> parts = Split(text, ",");
    int64_t amount = 0;
    if (name.starts_with("Item") && parts.size() == 2 && ReadNumber(parts[1], amount)) items.Add(parts[0], amount);
  }
  return items;
}

bool AddPrivatePost(const Document& document) {
  JsonValue fields;
  FromJson(document.Json, fields);
  const std::string title = fields["Title"].AsText(), shopText = fields["ShopKey"].AsText();
  const std::vector<std::string_view> shopKeys = SplitWords(shopText);
  const std::string shopKey(shopKeys.empty() ? "" : shopKeys[0]);
  const ItemAmounts items = ItemsOf(fields);
  if (shopKey.empty() && items.empty()) {
    CustomLog::ErrorStop("[PrivatePostbox] 보상 없음 문서 스킵: id=" + document.Id +
                         " Title=" + (title.empty() ? "(null)" : title));
    return true;
  }
  if (!shopKey.empty() && !items.empty()) {
    CustomLog::ErrorStop("[PrivatePostbox] ShopKey+Item 동시 문서: id=" + document.Id + " ShopKey=" + shopKey +
                         " itemCount=" + std::to_string(std::ranges::distance(items)) +
                         " — 샵키 우편만 등록, 아이템 무시");
  }
  PostboxPostRowData letter{.ShopKey = shopKey};
  for (const ItemInventoryStruct& item : items) {
    letter.ItemRewardList.push_back({.ItemKey = item.ItemKey, .Amount = item.Amount});
  }
  if (!PostClaimSystem::IsPayable(letter)) return false;
  if (shopKey.empty()) PostRecordSystem::OnAddPrivateItemToPost(title, items);
  if (!shopKey.empty()) PostRecordSystem::OnAddPrivateShopItemToPost(title, shopKey);
  ServerEventLogSystem::OnSendPrivatePost(title);
  return true;
}

Routine ReadPrivatePosts() {
  const Call<std::vector<Document>> call =
      Documents().Query({.Collection = "PostBoxPrivate",
                         .Where = {{"Server", {DataManager::GetInstance().UseServerNo}},
                                   {"User", {GetData::UserInfo().PlayfabId}},
                                   {"Get", {false}}}});
  co_await call;
  for (const Document& document : call.Answer().Value) {
    Grants::Take(
        document.Id, [&] { return AddPrivatePost(document); },
        [id = document.Id] { return Documents().UpdateField("PostBoxPrivate", id, "Get", true); });
  }
}

// --- To a group ---

// Several may have one number: a long list of players in parts.
void AddGroupPost(const Document& document, int knownNo) {
  JsonValue fields;
  FromJson(document.Json, fields);
  const std::string json = fields["Json"].AsText();
  if (json.empty()) return;
  FirestoreGroupPostJsonData post;
  const JsonResult result = FromJson(json, post);
  if (!result) return CustomLog::ErrorStop(result.Message());
  if (post.ItemKeyList.size() != post.ItemAmountList.size()) {
    return CustomLog::ErrorStop("GroupPost ItemList Error : " + fields["No"].AsText());
  }
  const std::string ids = WithoutBlanks(post.PlayfabIds);
  if (ids.empty()) return;

  ObscuredInt& lastNo = GetData::PlayerPostData().GroupPostboxLastNo;
  const int no = fields["No"].AsInt();
  if (no <= knownNo) return;
  lastNo = std::max<int>(lastNo, no);
  const std::vector<std::string_view> receivers = Split(ids, ",");
  const bool isForMe = std::ranges::count(receivers, GetData::UserInfo().PlayfabId) > 0;
  if (!isForMe || post.EndDateTime < GetDateTime::GetServerTime()) return;
  ItemAmounts items;
  for (size_t i = 0; i < post.ItemKeyList.size(); ++i) items.Add(post.ItemKeyList[i], post.ItemAmountList[i]);
  PostRecordSystem::OnAddPrivateItemToPost(post.Title, items);
  ServerEventLogSystem::OnSendGroupPostboxLog(post.Title, items);
}

Routine ReadGroupPosts() {
  const int knownNo = GetData::PlayerPostData().GroupPostboxLastNo;
  const Call<std::vector<Document>> call = Documents().Query(
      {.Collection = "PostBoxGroupPost",
       .Where = {{"Sno", {DataManager::GetInstance().UseServerNo}}, {"No", {knownNo}, DocumentQuery::IsAbove}},
       .OrderBy = "No"});
  co_await call;
  for (const Document& document : call.Answer().Value) AddGroupPost(document, knownNo);
}

// --- To everybody ---

bool IsForThisMarket(std::string_view platform) {
  const BuildMarketEnum market = GetDataRealTime.CurrentMarket;
  return platform == "all" || market == BuildMarketEnum::None ||
         platform == (market == BuildMarketEnum::AppStore ? "ios" : "android");
}

// Amounts that can't be read don't count. None at all when the lists then don't fit together.
std::vector<ItemInventoryData> ItemsOf(const ServerPostboxData& post) {
  std::vector<ItemInventoryData> items;
  const std::string keyList = WithoutBlanks(post.ItemKeyList), amountList = WithoutBlanks(post.ItemAmountList);
  const std::vector<std::string_view> keys = Split(keyList, ",");
  std::vector<int64_t> amounts;
  for (const std::string_view text : Split(amountList, ",")) {
    int64_t amount = 0;
    if (ReadNumber(text, amount)) amounts.push_back(amount);
  }
  if (keyList.empty() || keys.size() != amounts.size()) return {};
  for (size_t i = 0; i < keys.size(); ++i) {
    items.push_back({.ItemKey = std::string(keys[i]), .Amount = amounts[i]});
  }
  return items;
}

void AddServerPost(const ServerPostboxData& post) {
  const std::vector<std::string> titles = ListIn(post.TitleList), languages = ListIn(WithoutBlanks(post.LanguageList));
  if (titles.size() != languages.size()) {
    return CustomLog::ErrorStop("[PostBox-Load] titles and languages differ in number: " + std::to_string(post.No));
  }
  PostRecordSystem::OnAddServerPost({.Titles = LanguageSystem::GetPostBoxTitle(titles, languages),
                                     .ItemRewardList = ItemsOf(post),
                                     .ShopKey = post.ShopKey,
                                     .ItemPackKey = post.ItemPackKey},
                                    post.StartDateTime, post.EndDateTime);
  ServerEventLogSystem::OnServerPostSendLog(post.No, "Server");
}

// Another read may have brought some of them meanwhile.
void AddServerPosts(const std::vector<Document>& documents) {
  for (const Document& document : documents) {
    ServerPostboxData post;
    const JsonResult result = FromJson(document.Json, post);
    if (!result) CustomLog::ErrorStop("[PostBox-Load] " + result.Message());
    ObscuredInt& lastNo = GetData::PlayerTitleData().LastPostNo;
    if (!result || post.No <= lastNo) continue;
    lastNo = post.No;
    if (IsForThisMarket(post.PlatForm)) AddServerPost(post);
  }
}

Routine ReadServerPosts(int lastNo) {
  const Call<std::vector<Document>> call = Documents().Query(
      {.Collection = "PostBoxPost",
       .Where = {{"No", {GetData::PlayerTitleData().LastPostNo}, DocumentQuery::IsAbove},
                 {"No", {lastNo}, DocumentQuery::IsAtMost},
                 {"ServerNoArray", {std::to_string(DataManager::GetInstance().UseServerNo)}, DocumentQuery::Contains}},
       .OrderBy = "No"});
  co_await call;
  AddServerPosts(call.Answer().Value);
}

void OnNewPostChange(const Answer<Document>& info) {
  JsonValue fields;
  if (info.IsFound()) FromJson(info.Value.Json, fields);
  const int lastNo = fields["LastNo"].AsInt();
  if (lastNo > GetData::PlayerTitleData().LastPostNo) ReadServerPosts(lastNo);
}

}  // namespace

void PostManager::OnStartRead() {
  ReadPrivatePosts();
  ReadGroupPosts();
  toAll = Documents().Listen("PostBoxMeta", "Info", &OnNewPostChange);
}

}  // namespace Tovalen

#include "post/PostTable.h"

#include "common/CustomLog.h"
#include "common/GetDateTime.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/TitleRecords.h"
#include "data/tables/PostboxSTO.h"
#include "engine/Assets.h"
#include "post/Postbox.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

// What can't be read counts as the earliest date.
DateTime Read(const std::string& date) {
  return GetDateTime::TryParseUtcDateTimeStr(date).value_or(DateTime());
}

bool IsRunning(const PostboxPushInfo& row) {
  const DateTime now = GetDateTime::GetServerTime(), start = Read(row.Publish_Date_Time);
  return start.IsSet() && start <= now && now <= Read(row.End_Date_Time);
}

void SendAll(const auto& rows) {
  for (const auto& [key, row] : rows) {
    PostSendSystem::OnSendPostByPackItemKey(PostTitle::Key(row.Title_Language_Key), row.Reward_Item_Package_Key,
                                            row.Duration_Day);
  }
}

}  // namespace

void PostPushSystem::OnGiftStarterToPost() {
  SendAll(PostboxSTO::GetInstance().PostboxFirstDic);
}

void PostPushSystem::OnGiftDailyToPost() {
  SendAll(PostboxSTO::GetInstance().PostboxDailyDic);
}

void PostPushSystem::OnLoadPushToLocalPostbox() {
  const PostboxSTO& table = PostboxSTO::GetInstance();
  std::vector<std::string>& sent = GetData::PlayerTitleData().PostboxPushRecordList;
  const auto isGone = [&table](const std::string& key) {
    return !table.PostboxPushDic.Contains(key) && !table.PostboxAdDic.Contains(key);
  };
  // The build's own tables lack the letters of published ones, which are perhaps only out of use for a day.
  if (LaterAssets::Have("tables")) std::erase_if(sent, isGone);
  const auto noteNew = [&sent](const std::string& key, const PostboxPushInfo& row) {
    const bool isReadable = Read(row.Publish_Date_Time).IsSet() && Read(row.End_Date_Time).IsSet();
    if (!isReadable) CustomLog::ErrorStop("OnLoadPushToLocalPostbox Date Error : " + key);
    if (!IsRunning(row) || std::ranges::find(sent, key) != sent.end()) return false;
    sent.push_back(key);
    return true;
  };
  for (const auto& [key, row] : table.PostboxPushDic) {
    if (!noteNew(key, row)) continue;
    PostSendSystem::OnSendPostByPackItemKey(PostTitle::Key(row.Title_Language_Key), row.Reward_Item_Package_Key,
                                            Read(row.End_Date_Time));
  }
  for (const auto& [key, row] : table.PostboxAdDic) {
    if (noteNew(key, row)) ServerEventLogSystem::OnAdPostSendLog(key);  // it is offered from now on
  }
}

void PostAdRemoveDailySendSystem::OnSendAdRemoveDailyPostOnPurchaseDay() {
  constexpr int days = 60;
  PostSendSystem::OnSendPostByPackItemKey(PostTitle::Key("Lang_Shop_Ad_Remove_Plus_Daily_Post_Subject"), PackKey, days);
  ServerEventLogSystem::OnSendAdRemoveDailyPost(PackKey);
}

void PostAdRemoveDailySendSystem::OnSendAdRemoveDailyPost() {
  const std::vector<PurchaseRecordRowData>& purchases = GetData::PlayerPurchaseData().PurchaseRecordList;
  const bool isBought = std::ranges::count(purchases, ShopKey, &PurchaseRecordRowData::ShopKey) > 0;
  if (isBought) OnSendAdRemoveDailyPostOnPurchaseDay();
}

std::vector<PostboxPostRowData> PostAdSystem::GetAdPostListByCheckEndDate() {
  std::vector<PostboxPostRowData> offers;
  for (const auto& [key, row] : PostboxSTO::GetInstance().PostboxAdDic) {
    if (!IsRunning(row) || IsClaimed(key)) continue;
    offers.push_back({.No = static_cast<int>(offers.size()),
                      .Titles = GetWord::Key(row.Title_Language_Key),
                      .TitleKeys = {row.Title_Language_Key},
                      .StartDateTime = Read(row.Publish_Date_Time).Format(),
                      .EndDateTime = Read(row.End_Date_Time).Format(),
                      .Origin = std::string(NameOf(PostboxOriginEnum::Ad)),
                      .ItemPackKey = row.Reward_Item_Package_Key,
                      .PostKey = key});
  }
  return offers;
}

bool PostAdSystem::IsClaimed(std::string_view adKey) {
  const std::vector<std::string>& claimed = GetData::PlayerPostData().PostAdClaimList;
  return std::ranges::find(claimed, adKey) != claimed.end();
}

void PostAdSystem::OnSetClaimed(std::string_view adKey) {
  GetData::PlayerPostData().PostAdClaimList.emplace_back(adKey);
}

}  // namespace Tovalen

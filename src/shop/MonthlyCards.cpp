#include "shop/MonthlyCards.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/TitleRecords.h"
#include "post/Postbox.h"
#include "server/EventLog.h"
#include "shop/PurchaseRecords.h"

namespace Tovalen {
namespace {

constexpr int LetterDays = 60, DaysForEver = 9999;

const ShopMonthlyInfo* InfoOf(std::string_view key) {
  return ShopSTO::GetInstance().ShopMonthlyInfoDic.Find(key);
}

PurchaseMonthlyRecordData* RecordOf(std::string_view key) {
  return GetData::PlayerTitleData().PurchaseMonthlyRecordDic.Find(key);
}

void PayDay(PurchaseMonthlyRecordData& card, const ShopMonthlyInfo& info, DateTime day) {
  card.LastClaimDateTime = day;
  card.RemainClaimCount = card.RemainClaimCount - 1;
  card.ClaimCount = card.ClaimCount + 1;
  if (info.Daily_Reward_Pack_Key.empty()) return;
  PostSendSystem::OnSendPostByPackItemKey(PostTitle::Key(info.Post_Title_Language_Key), info.Daily_Reward_Pack_Key,
                                          LetterDays);
}

void PayMissedDays(PurchaseMonthlyRecordData& card, const ShopMonthlyInfo& info) {
  const DateTime today = GetDateTime::GetServerTime().Date();
  DateTime day = card.LastClaimDateTime.Date();
  while (day < today && card.RemainClaimCount > 0) {
    day = day.AddDays(1);
    PayDay(card, info, day);
  }
}

}  // namespace

bool PurchaseMonthlyCheckSystem::IsForeverType(std::string_view monthlyKey) {
  const ShopMonthlyInfo* info = InfoOf(monthlyKey);
  return info && info->Shop_Monthly_Type == ShopMonthlyEnum::Forever;
}

bool PurchaseMonthlyCheckSystem::IsRemainMonthReward(std::string_view monthlyKey) {
  return PurchaseMonthlyRecordSystem::GetRemainDay(monthlyKey) > 0;
}

bool PurchaseMonthlyCheckSystem::IsBuyable(std::string_view monthlyKey) {
  if (IsForeverType(monthlyKey)) return !PurchaseCheckSystem::IsPurchased(monthlyKey);
  return !IsRemainMonthReward(monthlyKey);
}

void PurchaseMonthlyRecordSystem::OnPurchase(std::string_view monthlyKey) {
  const ShopMonthlyInfo& info = *InfoOf(monthlyKey);
  const DateTime now = GetDateTime::GetServerTime();
  PurchaseMonthlyRecordData& card = GetData::PlayerTitleData().PurchaseMonthlyRecordDic[monthlyKey];
  if (card.MonthlyKey.empty()) {
    card.MonthlyKey = monthlyKey;
    card.StartDateTime = now;
  }
  const bool isForever = info.Shop_Monthly_Type == ShopMonthlyEnum::Forever;
  card.RemainClaimCount = card.RemainClaimCount + (isForever ? DaysForEver : info.Max_Day);
  ServerEventLogSystem::OnMonthlyFirstClaim(monthlyKey);
  PayDay(card, info, now);
  ServerEventLogSystem::OnMonthlyClaim(monthlyKey, card.RemainClaimCount, card.ClaimCount);
}

int PurchaseMonthlyRecordSystem::GetRemainDay(std::string_view monthlyKey) {
  const PurchaseMonthlyRecordData* card = RecordOf(monthlyKey);
  return card ? card->RemainClaimCount.Get() : 0;
}

void PurchaseMonthlyNotClaimProcessSystem::OnSendMonthlyDailyPost() {
  for (auto&& [key, card] : GetData::PlayerTitleData().PurchaseMonthlyRecordDic) {
    if (const ShopMonthlyInfo* info = InfoOf(key)) PayMissedDays(card, *info);
  }
}

}  // namespace Tovalen

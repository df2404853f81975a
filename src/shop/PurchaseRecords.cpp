#include "shop/PurchaseRecords.h"

#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ShopRecords.h"
#include "shop/ShopInfo.h"

namespace Tovalen {
namespace {

constexpr int64_t SmallestMinnow = 10'000;  // won
constexpr int64_t SmallestDolphin = 50'000;
constexpr int64_t SmallestWhale = 300'000;

std::vector<PurchaseRecordRowData>& Records() {
  return GetData::PlayerPurchaseData().PurchaseRecordList;
}

DateTime DateOf(const PurchaseRecordRowData& record) {
  return DateTime::FromIso(record.PurchaseDate).value_or(DateTime());
}

}  // namespace

void PurchaseDataInfoSystem::SetAddPurchaseRecord(std::string_view shopKey, int64_t count) {
  const PurchaseRecordRowData record{.PurchaseDate = GetDateTime::GetServerToday(), .ShopKey = std::string(shopKey)};
  if (count > 0) Records().insert(Records().end(), static_cast<size_t>(count), record);
}

int64_t PurchaseDataInfoSystem::GetCurrentLimitCount(std::string_view shopKey) {
  const ShopPackageInfo* info = ShopInfoSystem::GetShopAllPackageInfo(shopKey);
  if (!info || info->Purchase_Limit_Type == PurchaseLimitEnum::None) return 0;
  if (info->Purchase_Type == PurchaseEnum::Free || info->Purchase_Type == PurchaseEnum::Ad) {
    return ShopFreeRecordSystem::GetCurrentLimitCount(shopKey, info->Purchase_Limit_Type);
  }
  const Period period = PurchaseCheckSystem::PeriodOf(info->Purchase_Limit_Type);
  return std::ranges::count_if(Records(), [&, now = period.NumberOf()](const PurchaseRecordRowData& record) {
    return record.ShopKey == shopKey && period.NumberOf(DateOf(record)) >= now;
  });
}

int64_t PurchaseDataInfoSystem::GetTotalLimitCount(std::string_view shopKey) {
  const ShopPackageInfo* info = ShopInfoSystem::GetShopAllPackageInfo(shopKey);
  switch (info ? info->Purchase_Limit_Type : PurchaseLimitEnum::None) {
    case PurchaseLimitEnum::None:
      return 0;
    case PurchaseLimitEnum::Day:
      return info->Day_Limit;
    case PurchaseLimitEnum::Week:
      return info->Week_Limit;
    case PurchaseLimitEnum::Month:
      return info->Month_Limit;
    case PurchaseLimitEnum::Once:
      return 1;
  }
  return 0;
}

int64_t PurchaseDataInfoSystem::GetTotalPurchaseCount() {
  int64_t count = std::ranges::count_if(Records(), [](const PurchaseRecordRowData& record) {
    return !ShopSTO::GetInstance().ShopMileageDic.Contains(record.ShopKey);
  });
  for (const ShopFreeClaimRowData& row : GetData::PlayerPurchaseData().ShopFreeClaimList) {
    const ShopPackageInfo* info = ShopSTO::GetInstance().ShopAllPackageDic.Find(row.ShoKey);
    if (info && info->Purchase_Type == PurchaseEnum::Ad) count += row.TotalCount;
  }
  return count;
}

int64_t PurchaseDataInfoSystem::GetCumulativePurchaseAmountKRW() {
  double won = 0;
  for (const PurchaseRecordRowData& record : Records()) {
    const ShopPackageInfo* info = ShopSTO::GetInstance().ShopAllPackageDic.Find(record.ShopKey);
    if (info) won += info->Price_Google_Kor;
  }
  return static_cast<int64_t>(won);
}

ServerEventLogPayerTierEnum PurchaseDataInfoSystem::GetPayerTier() {
  if (!DataManager::GetInstance().IsDoneLoadPlayerData) return ServerEventLogPayerTierEnum::Unknown;
  const int64_t won = GetCumulativePurchaseAmountKRW();
  if (won < SmallestMinnow) return ServerEventLogPayerTierEnum::Non_Payer;
  if (won < SmallestDolphin) return ServerEventLogPayerTierEnum::Minnow;
  return won < SmallestWhale ? ServerEventLogPayerTierEnum::Dolphin : ServerEventLogPayerTierEnum::Whale;
}

int64_t ShopFreeRecordSystem::GetCurrentLimitCount(std::string_view shopKey, PurchaseLimitEnum limit) {
  std::vector<ShopFreeClaimRowData>& rows = GetData::PlayerPurchaseData().ShopFreeClaimList;
  const auto row = std::ranges::find(rows, shopKey, &ShopFreeClaimRowData::ShoKey);
  if (row == rows.end() || !PurchaseCheckSystem::PeriodOf(limit).IsNow(row->LastClaimDateTime)) return 0;
  switch (limit) {
    case PurchaseLimitEnum::None:
      return 0;
    case PurchaseLimitEnum::Day:
      return row->DailyCount;
    case PurchaseLimitEnum::Week:
      return row->WeeklyCount;
    case PurchaseLimitEnum::Month:
      return row->MonthlyCount;
    case PurchaseLimitEnum::Once:
      return row->TotalCount;
  }
  return 0;
}

void ShopFreeRecordSystem::OnSetFreePurchaseAndClaim(std::string_view shopKey) {
  std::vector<ShopFreeClaimRowData>& rows = GetData::PlayerPurchaseData().ShopFreeClaimList;
  auto row = std::ranges::find(rows, shopKey, &ShopFreeClaimRowData::ShoKey);
  if (row == rows.end()) row = rows.insert(row, {.ShoKey = std::string(shopKey)});
  const auto count = [&](const Period& period, ObscuredInt& number) {
    number = period.IsNow(row->LastClaimDateTime) ? number + 1 : 1;
  };
  count(Period::Day, row->DailyCount);
  count(Period::Week, row->WeeklyCount);
  count(Period::Month, row->MonthlyCount);
  count(Period::Once, row->TotalCount);
  row->LastClaimDateTime = GetDateTime::GetServerTime();
}

Period PurchaseCheckSystem::PeriodOf(PurchaseLimitEnum limit) {
  switch (limit) {
    case PurchaseLimitEnum::Day:
      return Period::Day;
    case PurchaseLimitEnum::Week:
      return Period::Week;
    case PurchaseLimitEnum::Month:
      return Period::Month;
    case PurchaseLimitEnum::None:
    case PurchaseLimitEnum::Once:
      return Period::Once;
  }
  return Period::Once;
}

bool PurchaseCheckSystem::IsLimitOver(std::string_view shopKey, int64_t more) {
  const int64_t total = PurchaseDataInfoSystem::GetTotalLimitCount(shopKey);
  return total > 0 && PurchaseDataInfoSystem::GetCurrentLimitCount(shopKey) + more > total;
}

bool PurchaseCheckSystem::IsPurchased(std::string_view shopKey) {
  return std::ranges::find(Records(), shopKey, &PurchaseRecordRowData::ShopKey) != Records().end();
}

void PurchaseListMileageClearSystem::OnFirstLimitDayAndNoneClear() {
  const DateTime oldest = GetDateTime::GetServerTime().AddDays(-2);
  std::erase_if(Records(), [&](const PurchaseRecordRowData& record) {
    const ShopPackageInfo* info = ShopSTO::GetInstance().ShopMileageDic.Find(record.ShopKey);
    if (!info) return false;
    const Period period = PurchaseCheckSystem::PeriodOf(info->Purchase_Limit_Type);
    const bool isOver = period.NumberOf(DateOf(record)) < period.NumberOf(oldest);
    return info->Purchase_Limit_Type == PurchaseLimitEnum::None || isOver;
  });
}

}  // namespace Tovalen

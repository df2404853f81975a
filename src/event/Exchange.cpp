#include "event/Exchange.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "progress/Tries.h"
#include "server/EventLog.h"
#include "shop/ShopOffers.h"

namespace Tovalen {
namespace {

using Info = ExchangeInfoSystem;
using Check = ExchangeCheckSystem;

const Period& PeriodOf(ExchangeResetTypeEnum reset) {
  if (reset == ExchangeResetTypeEnum::Daily) return Period::Day;
  return reset == ExchangeResetTypeEnum::Weekly ? Period::Week : Period::Once;
}

const EventExchangeCategoryInfo& CategoryOf(const ExchangeInfo& trade) {
  return EventSTO::GetInstance().ExchangeCategoryInfoDic.at(trade.Category_Key);
}

bool IsActive(const EventExchangeCategoryInfo& category) {
  const DateTime now = GetDateTime::GetServerTime();
  return category.Start_Date_UTC_Time <= now && now < category.End_Date_UTC_Time &&
         EventCheckSystem::IsPlayingEvent(EventEnum::Exchange);
}

Tries TriesOf(const std::string& exchangeKey, const ExchangeInfo& trade) {
  EventData& data = GetData::PlayerEventData();
  return {.Each = PeriodOf(CategoryOf(trade).Reset_Type),
          .Free = trade.Exchange_Limit,
          .Used = &data.ExchangeRecordDic[exchangeKey],
          .Noted = &data.ExchangeCategoryResetKeyDic[trade.Category_Key]};
}

// All trades of a category share the day or week for which they are counted, so they begin it together.
void BeginPeriod(const ExchangeInfo& trade) {
  EventData& data = GetData::PlayerEventData();
  const Period& period = PeriodOf(CategoryOf(trade).Reset_Type);
  if (!period.Begin(data.ExchangeCategoryResetKeyDic[trade.Category_Key])) return;
  for (const std::string& key : Info::GetExchangeKeyListByCategory(trade.Category_Key)) data.ExchangeRecordDic[key] = 0;
}

}  // namespace

std::vector<std::string> ExchangeInfoSystem::GetActiveCategoryList() {
  std::vector<std::tuple<int, DateTime, std::string>> open;
  for (const auto& [key, category] : EventSTO::GetInstance().ExchangeCategoryInfoDic) {
    if (IsActive(category)) open.emplace_back(category.Sort_Index, category.Start_Date_UTC_Time, key);
  }
  std::ranges::sort(open);
  std::vector<std::string> keys;
  for (const auto& [index, start, key] : open) keys.push_back(key);
  return keys;
}

std::string ExchangeInfoSystem::GetActiveCategoryKeyByType(ExchangeCategoryEnum type) {
  for (const std::string& key : GetActiveCategoryList()) {
    if (EventSTO::GetInstance().ExchangeCategoryInfoDic.at(key).Category_Type == type) return key;
  }
  return "";
}

std::vector<std::string> ExchangeInfoSystem::GetExchangeKeyListByCategory(std::string_view categoryKey) {
  std::vector<std::pair<int, std::string>> trades;
  for (const auto& [key, trade] : EventSTO::GetInstance().ExchangeInfoDic) {
    if (trade.Category_Key == categoryKey) trades.emplace_back(trade.Sort_Index, key);
  }
  std::ranges::sort(trades);
  std::vector<std::string> keys;
  for (const auto& [index, key] : trades) keys.push_back(key);
  return keys;
}

DateTime ExchangeInfoSystem::GetCategoryRemainTimeTargetDate(const EventExchangeCategoryInfo& category) {
  if (category.Reset_Type == ExchangeResetTypeEnum::None) return category.End_Date_UTC_Time;
  return std::min(PeriodOf(category.Reset_Type).GetEnd(), category.End_Date_UTC_Time);
}

bool ExchangeCheckSystem::IsMainIconVisible() {
  return !Info::GetActiveCategoryList().empty();
}

bool ExchangeCheckSystem::IsCategoryActive(std::string_view categoryKey) {
  const EventExchangeCategoryInfo* category = EventSTO::GetInstance().ExchangeCategoryInfoDic.Find(categoryKey);
  return category && IsActive(*category);
}

int64_t ExchangeCheckSystem::GetRemainCount(const std::string& exchangeKey) {
  const ExchangeInfo* trade = EventSTO::GetInstance().ExchangeInfoDic.Find(exchangeKey);
  if (!trade) return 0;
  const ItemAmounts goods(ItemPackSystem::GetFirstItemKey(trade->Reward_Item_Pack_Key), 1);
  return ShopOfferSystem::HasOwnedCostume(goods) ? 0 : TriesOf(exchangeKey, *trade).Left();
}

bool ExchangeCheckSystem::IsPossibleExchange(const std::string& exchangeKey) {
  const ExchangeInfo* trade = EventSTO::GetInstance().ExchangeInfoDic.Find(exchangeKey);
  return trade && IsCategoryActive(trade->Category_Key) && GetRemainCount(exchangeKey) > 0 &&
         ItemInventoryCheckSystem::IsEnoughItem(trade->Need_Item_Key, trade->Need_Item_Amount);
}

bool ExchangeCheckSystem::IsPossibleExchangeEvenOne(ExchangeCategoryEnum type) {
  const std::string category = Info::GetActiveCategoryKeyByType(type);
  return !category.empty() && std::ranges::any_of(EventSTO::GetInstance().ExchangeInfoDic, [&](const auto& trade) {
    return trade.Value.Category_Key == category && IsPossibleExchange(trade.Key);
  });
}

bool ExchangeRecordSystem::OnExchange(const std::string& exchangeKey) {
  const ExchangeInfo* trade = EventSTO::GetInstance().ExchangeInfoDic.Find(exchangeKey);
  if (!trade || !Check::IsCategoryActive(trade->Category_Key) || Check::GetRemainCount(exchangeKey) < 1) return false;
  BeginPeriod(*trade);
  return TriesOf(exchangeKey, *trade)
      .Take({.Price = {trade->Need_Item_Key, trade->Need_Item_Amount},
             .Gains = ItemPackSystem::GetFirstItemData(trade->Reward_Item_Pack_Key),
             .Log = [&] { ServerEventLogSystem::OnExchangeEventLog(exchangeKey, trade->Category_Key); }});
}

void ExchangeRecordClearSystem::OnCheckRemoveKeyToClearExchangeDic() {
  GetData::PlayerEventData().ExchangeRecordDic.RemoveIf(
      [](const std::string& key, const auto&) { return !EventSTO::GetInstance().ExchangeInfoDic.Contains(key); });
}

}  // namespace Tovalen

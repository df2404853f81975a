// Greta's barn: whoever brings what monsters and games give takes something better home. The trades stand in categories,
// which come and go with their seasons. Each can be made so many times a day or a week, or for as long as it is there.
//
//   if (ExchangeRecordSystem::OnExchange(exchangeKey)) ...  // pays, counts, gives
#pragma once

#include "data/enums/EventEnums.h"
#include "engine/DateTime.h"

namespace Tovalen {

struct EventExchangeCategoryInfo;

struct ExchangeInfoSystem {
  static std::vector<std::string> GetActiveCategoryList();  // the keys of those that are open, in their order
  static std::string GetActiveCategoryKeyByType(ExchangeCategoryEnum type);  // empty when none is open
  static std::vector<std::string> GetExchangeKeyListByCategory(std::string_view categoryKey);  // in their order
  // When its trades begin anew, or when it closes if that is sooner.
  static DateTime GetCategoryRemainTimeTargetDate(const EventExchangeCategoryInfo& category);
};

struct ExchangeCheckSystem {
  static bool IsMainIconVisible();  // there is something to trade
  static bool IsCategoryActive(std::string_view categoryKey);
  static int64_t GetRemainCount(const std::string& exchangeKey);
  static bool IsPossibleExchange(const std::string& exchangeKey);  // now, and the player can pay
  static bool IsPossibleExchangeEvenOne(ExchangeCategoryEnum type);
};

struct ExchangeRecordSystem {
  static bool OnExchange(const std::string& exchangeKey);  // false: it can't be done, and nothing has changed
};

struct ExchangeRecordClearSystem {
  static void OnCheckRemoveKeyToClearExchangeDic();  // forgets trades that are no more
};

}  // namespace Tovalen

#include "minigame/BoardRoulette.h"

#include "common/GetChance.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "event/EventSeason.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "minigame/SeasonRow.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

using Check = BoardRouletteCheckSystem;

std::vector<std::string>& WonKeys() {
  return GetData::PlayerEventData().BoardRouletteRewardGetList;
}

std::string& SeasonKey() {
  return GetData::PlayerEventData().BoardRouletteEventKey;
}

const auto& Windows() {
  return EventSTO::GetInstance().BoardRouletteRewardInfoDic;
}

}  // namespace

const EventSeason BoardRouletteSeason({.Event = EventEnum::Board_Roulette,
                                       .Key = &SeasonKey,
                                       .Record = SeasonRecord::Of(&WonKeys)});

bool BoardRouletteCheckSystem::IsPlayEvent() {
  return EventCheckSystem::IsPlayingEvent(EventEnum::Board_Roulette);
}

ItemAmounts BoardRouletteCheckSystem::GetPlayNeedItemData() {
  const BoardRouletteInfo* info = RowOfSeason(EventSTO::GetInstance().BoardRouletteInfoDic, EventEnum::Board_Roulette);
  return info ? ItemAmounts(info->Need_Item_Key, info->Need_Item_Amount) : ItemAmounts();
}

bool BoardRouletteCheckSystem::IsAlreadyGetReward(std::string_view rewardKey) {
  return std::ranges::count(WonKeys(), rewardKey) > 0;
}

bool BoardRouletteCheckSystem::IsPossiblePlay() {
  const ItemAmounts price = GetPlayNeedItemData();
  return IsPlayEvent() && !price.empty() && ItemInventoryCheckSystem::IsEnoughItem(price);
}

std::string BoardRoulettePlaySystem::GetRandomRewardItemInfoKey() {
  std::vector<std::string> keys;
  std::vector<float> weights;
  for (const auto& [key, window] : Windows()) {
    if (Check::IsAlreadyGetReward(key)) continue;
    keys.push_back(key);
    weights.push_back(static_cast<float>(window.Select_Rate));
  }
  return keys.empty() ? std::string() : keys[static_cast<size_t>(GetChance::WeightRandomIndex(weights))];
}

bool BoardRoulettePlaySystem::OnCheckBoard() {
  const bool isCompleted =
      std::ranges::all_of(Windows(), [](const auto& row) { return Check::IsAlreadyGetReward(row.Key); });
  if (isCompleted) WonKeys().clear();
  return isCompleted;
}

BoardRouletteDrawResult BoardRoulettePlaySystem::OnPlay() {
  if (!BoardRouletteSeason.Bind()) {
    Alert::FlowNotice::Key("Lang_Default_Alert_Event_End");
    return {};
  }
  OnCheckBoard();  // there may be fewer windows than before
  const ItemAmounts price = Check::GetPlayNeedItemData();
  BoardRouletteDrawResult result{.RewardKey = GetRandomRewardItemInfoKey()};
  if (price.empty() || result.RewardKey.empty()) return {};
  const ItemInventoryData prize = ItemPackSystem::GetFirstItemData(Windows().at(result.RewardKey).Reward_Item_Pack_Key);
  result.Prize.Add(prize.ItemKey, prize.Amount);
  const auto shut = [&result] {
    WonKeys().push_back(result.RewardKey);
    result.IsBoardCompleted = OnCheckBoard();
  };
  const auto log = [&result] {
    if (result.IsBoardCompleted) ServerEventLogSystem::OnBoardRouletteResetLog();
  };
  const ItemTransaction play{.Price = price,
                             .Gains = result.Prize,
                             .Toast = GainToast::None,
                             .IsDrawn = true,
                             .Change = shut,
                             .Log = log,
                             .NotEnoughKey = "Lang_Board_Roulette_UI_Alert_No_Ticket"};
  return play.Run() ? result : BoardRouletteDrawResult();
}

}  // namespace Tovalen

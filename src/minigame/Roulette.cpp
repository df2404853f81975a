#include "minigame/Roulette.h"

#include "common/GetChance.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/enums/ServerEnums.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "event/EventSeason.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "minigame/BonusGauge.h"
#include "save/SaveAfter.h"

namespace Tovalen {
namespace {

SaveAfter unsavedTurns{ServerSaveType::RoulettePlaySave, 5001};

RoulettePlayData& Data() {
  return GetData::PlayerEventData().RoulettePlayData;
}

const std::vector<RouletteRowData>& Prizes() {
  return EventSTO::GetInstance().RouletteDataList;
}

std::string ItemOf(const RouletteRowData& prize) {
  return ItemPackSystem::GetFirstItemKey(prize.Reward_Item_Pack_Key);
}

std::string& SeasonKey() {
  return Data().SavedEventKey;
}
const auto& BonusRows() {
  return EventSTO::GetInstance().RouletteBonusInfoDic;
}
ObscuredInt& BonusPoints() {
  return Data().BonusPoint;
}
ObscuredInt& ClaimedBonus() {
  return Data().BonusClearPoint;
}

}  // namespace

const EventSeason RouletteSeason({.Event = EventEnum::Roulette,
                                  .Key = &SeasonKey,
                                  .Record = SeasonRecord::Of(&Data),
                                  .Bonuses = {&RouletteBonuses}});

const ClaimTrack RouletteBonuses =
    MakeBonusGauge<RouletteBonusInfo>({.Rows = &BonusRows, .Points = &BonusPoints, .Claimed = &ClaimedBonus});

ItemAmounts RouletteCheckSystem::GetPlayNeedItemData(int times) {
  const auto& infos = EventSTO::GetInstance().RouletteInfoDic;
  if (infos.empty()) return {};
  const auto& [key, info] = *infos.begin();  // the only one
  return {info.Need_Item_Key, info.Need_Item_Amount * times};
}

bool RouletteCheckSystem::IsPossiblePlay() {
  const ItemAmounts price = GetPlayNeedItemData();
  return EventCheckSystem::IsPlayingEvent(EventEnum::Roulette) && !price.empty() &&
         ItemInventoryCheckSystem::IsEnoughItem(price);
}

bool RouletteCheckSystem::IsSoldOut(const RouletteRowData& prize) {
  return !prize.Is_Inventory_Overlap && ItemInventoryCheckSystem::IsHaveItem(ItemOf(prize));
}

int RouletteCheckSystem::GetGrade(const RouletteRowData& prize) {
  double sum = 0;
  for (const RouletteRowData& row : Prizes()) sum += row.Select_Rate;
  constexpr double leastShares[] = {0.08, 0.04, 0.01, 0.004};  // of grades 2 to 5
  return 2 + static_cast<int>(
                 std::ranges::count_if(leastShares, [&](double share) { return prize.Select_Rate < share * sum; }));
}

std::vector<size_t> RoulettePlaySystem::GetRandomSelect(int times) {
  std::vector<size_t> open, drawn;
  for (size_t place = 0; place < Prizes().size(); ++place) {
    if (!RouletteCheckSystem::IsSoldOut(Prizes()[place])) open.push_back(place);
  }
  while (std::ssize(drawn) < times && !open.empty()) {
    std::vector<float> weights;
    for (const size_t place : open) weights.push_back(Prizes()[place].Select_Rate);
    drawn.push_back(open[static_cast<size_t>(GetChance::WeightRandomIndex(weights))]);
    // What these turns have won counts as owned.
    std::erase_if(open, [won = ItemOf(Prizes()[drawn.back()])](size_t place) {
      return !Prizes()[place].Is_Inventory_Overlap && ItemOf(Prizes()[place]) == won;
    });
  }
  return drawn;
}

std::vector<size_t> RoulettePlaySystem::OnPlay(int times) {
  if (!RouletteSeason.Bind()) {
    Alert::FlowNotice::Key("Lang_Roulette_UI_Alert_Not_Event");
    return {};
  }
  const ItemAmounts price = RouletteCheckSystem::GetPlayNeedItemData(times);
  const std::vector<size_t> drawn = GetRandomSelect(times);
  if (price.empty() || std::ssize(drawn) < times) return {};
  const ItemTransaction turns{.Price = price,
                              .Gains = GetPrizes(drawn),
                              .Toast = GainToast::None,
                              .IsDrawn = true,
                              .Change = [times] { Data().BonusPoint = Data().BonusPoint + times; },
                              .NotEnoughKey = "Lang_Roulette_UI_Alert_No_Ticket"};
  if (!turns.Run()) return {};
  if (times == 1) unsavedTurns.Count();
  return drawn;
}

ItemAmounts RoulettePlaySystem::GetPrizes(const std::vector<size_t>& places) {
  ItemAmounts prizes;
  for (const size_t place : places) {
    const ItemInventoryData item = ItemPackSystem::GetFirstItemData(Prizes()[place].Reward_Item_Pack_Key);
    prizes.Add(item.ItemKey, item.Amount);
  }
  return prizes;
}

}  // namespace Tovalen

#include "minigame/DiceMarble.h"

#include "common/GetChance.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/enums/ServerEnums.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "item/ItemPack.h"
#include "progress/Tries.h"
#include "save/SaveAfter.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

SaveAfter unsavedRolls{ServerSaveType::DiceMarblePlaySave, 11};

ItemAmounts RewardOf(int cellNumber) {
  for (const auto& [key, cell] : EventSTO::GetInstance().DiceMarbleCellInfoDic) {
    if (cell.Cell_Number == cellNumber) return ItemPackSystem::GetItemPackList(cell.Reward_Item_Pack_Key);
  }
  return {};
}

}  // namespace

const DiceMarbleInfo* DiceMarbleInfoSystem::GetCurrentPlayDiceMarbleInfo() {
  return EventSTO::GetInstance().DiceMarbleInfoDic.Find(EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Dice_Marble));
}

DiceMarblePlayRecordRowData* DiceMarbleRecordSystem::GetPlayData() {
  const std::string key = EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Dice_Marble);
  if (key.empty()) return nullptr;
  auto& records = GetData::PlayerEventData().DiceMarblePlayRecordList;
  const auto found = std::ranges::find(records, key, &DiceMarblePlayRecordRowData::EventKey);
  if (found != records.end()) return &*found;
  records.emplace_back().EventKey = key;
  return &records.back();
}

Tries DiceMarbleRecordSystem::GetRolls(const DiceMarbleInfo& info) {
  EventData& data = GetData::PlayerEventData();
  return {.Free = info.Daily_Charge_Point,
          .Ticket = info.Need_Item_Key,
          .Points = info.Need_Item_Amount,
          .Unused = &data.DiceMarbleChargePoint,
          .Noted = &data.DiceMarbleLastChargeDateInt};
}

DiceMarbleCellMoveSystem::Move DiceMarbleCellMoveSystem::GetMove(int from, int face) {
  constexpr int cells = EventSTO::DiceMarbleCells;
  from = std::clamp(from, 1, cells);
  const int sum = from + face;
  return {.From = from, .To = sum > cells ? sum - cells : sum, .IsStartPassed = sum > cells};
}

bool DiceMarblePlaySystem::IsPossiblePlay() {
  const DiceMarbleInfo* info = DiceMarbleInfoSystem::GetCurrentPlayDiceMarbleInfo();
  return info && DiceMarbleRecordSystem::GetRolls(*info).IsReady();
}

std::optional<DiceMarblePlaySystem::Roll> DiceMarblePlaySystem::OnPlay() {
  const DiceMarbleInfo* info = DiceMarbleInfoSystem::GetCurrentPlayDiceMarbleInfo();
  DiceMarblePlayRecordRowData* record = DiceMarbleRecordSystem::GetPlayData();
  if (!info || !record) {
    Alert::FlowNotice::Key("Lang_Dice_Marble_UI_Alert_Not_Event");
    return {};
  }
  Roll roll{.Face = GetChance::WeightRandomIndex(info->Dice_Number_Rates) + 1};
  roll.Move = DiceMarbleCellMoveSystem::GetMove(record->CurrentCellIndex, roll.Face);
  const bool isRound = roll.Move.IsStartPassed;
  if (isRound) roll.RoundReward = ItemPackSystem::GetItemPackList(info->Start_Pass_Reward_Pack_Key);
  roll.CellReward = RewardOf(roll.Move.To);

  ItemAmounts gains = roll.RoundReward;
  for (const ItemInventoryStruct& item : roll.CellReward) gains.Add(item.ItemKey, item.Amount);
  const auto note = [record, &roll, isRound] {
    record->PlayCount = record->PlayCount + 1;
    record->CurrentCellIndex = roll.Move.To;
    if (isRound) record->StartPassCount = record->StartPassCount + 1;
  };
  const auto log = [record, isRound] {
    if (isRound) ServerEventLogSystem::OnDiceMarbleStartPassLog(record->StartPassCount);
  };
  const Tries rolls = DiceMarbleRecordSystem::GetRolls(*info);
  if (!rolls.Take({.Gains = gains,
                   .Toast = GainToast::None,
                   .IsDrawn = true,
                   .Change = note,
                   .Log = log,
                   .NotEnoughKey = "Lang_Dice_Marble_UI_Alert_No_Ticket"})) {
    return {};
  }
  unsavedRolls.Count();
  return roll;
}

}  // namespace Tovalen

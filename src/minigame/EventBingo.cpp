#include "minigame/EventBingo.h"

#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "engine/Random.h"
#include "event/EventSchedule.h"
#include "event/EventSeason.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "progress/Claim.h"

namespace Tovalen {
namespace {

using Check = EventBingoCheckSystem;

constexpr int Side = EventSTO::BingoSide;

EventBingoPlayData& Data() {
  return GetData::PlayerEventData().BingoPlayData;
}

std::string& SeasonKey() {
  return Data().SavedEventKey;
}

EventBingoInfo Info() {
  const auto& infos = EventSTO::GetInstance().EventBingoInfoDic;
  return infos.empty() ? EventBingoInfo() : (*infos.begin()).Value;  // the only one
}

// So many blocks from the first one on, with as many between them. A save may name some twice, and others that aren't there.
bool AreAllMarked(int first, int count, int step = 1) {
  for (int i = 0; i < count; ++i) {
    if (!Check::IsMarkedSlot(first + i * step)) return false;
  }
  return true;
}

bool IsBoardFull() {
  return AreAllMarked(0, EventSTO::BingoBlocks);
}

// Whatever came last, a sheep or a claim. Doubles and bones are kept.
void BeginNextBoard() {
  const bool isAllClaimed = std::ranges::all_of(BingoLines.GetSteps(), [](const ClaimStep& step) {
    return Claim::StateOf(BingoLines, step) == ClaimState::Claimed;
  });
  if (!IsBoardFull() || !isAllClaimed || Check::IsMaxBoardLevelReached()) return;
  Data().MarkedNumberList.clear();
  Data().ClaimedLineMilestoneList.clear();
  Data().BoardLevel = Data().BoardLevel + 1;
}

void FeedDog() {
  Data().CurrentDuplicateCount = Data().CurrentDuplicateCount + 1;
  if (Data().CurrentDuplicateCount < Check::GetNeedDuplicateCount()) return;
  Data().CurrentDuplicateCount = 0;
  Data().SelectionVoucherCount = Data().SelectionVoucherCount + 1;
}

}  // namespace

const EventSeason BingoSeason(
    {.Event = EventEnum::Bingo, .Key = &SeasonKey, .Record = SeasonRecord::Of(&Data), .Bonuses = {&BingoLines}});

const ClaimTrack BingoLines{
    .GetSteps =
        [] {
          return ClaimStepsOf(EventSTO::GetInstance().EventBingoLineRewardInfoDic, [](const auto& row) {
            const auto& [key, info] = row;
            return ClaimStep(std::to_string(info.Line_Count), Check::GetCurrentLineCount(), info.Line_Count,
                             {info.Reward_Item_Pack_Key});
          });
        },
    .Columns = {{.Marks = ClaimMarks::In([]() -> auto& { return Data().ClaimedLineMilestoneList; })}},
    .BeginAnew = [](double) { BeginNextBoard(); }};

ItemAmounts EventBingoCheckSystem::GetPlayNeedItemData() {
  const EventBingoInfo info = Info();
  return {info.Need_Item_Key, info.Need_Item_Amount};
}

std::string EventBingoCheckSystem::GetRewardPackKey(int index) {
  for (const auto& [key, block] : EventSTO::GetInstance().EventBingoCellRewardInfoDic) {
    if (block.Slot_Index == index) return block.Reward_Item_Pack_Key;
  }
  return {};
}

int EventBingoCheckSystem::GetNeedDuplicateCount() {
  return std::max(Info().Need_Duplicate_Count_For_Pity, 1);
}

bool EventBingoCheckSystem::IsMarkedSlot(int index) {
  return std::ranges::count(Data().MarkedNumberList, index) > 0;
}

bool EventBingoCheckSystem::IsFullRow(int row) {
  return AreAllMarked(row * Side, Side);
}

bool EventBingoCheckSystem::IsFullColumn(int column) {
  return AreAllMarked(column, Side, Side);
}

int EventBingoCheckSystem::GetCurrentLineCount() {
  int lines = 0;
  for (int i = 0; i < Side; ++i) lines += int{IsFullRow(i)} + int{IsFullColumn(i)};
  return lines;
}

bool EventBingoCheckSystem::IsMaxBoardLevelReached() {
  const int last = Info().Max_Level;
  return last > 0 && Data().BoardLevel >= last;
}

bool EventBingoCheckSystem::IsPossiblePlay() {
  const ItemAmounts price = GetPlayNeedItemData();
  return EventCheckSystem::IsPlayingEvent(EventEnum::Bingo) && !price.empty() && !IsBoardFull() &&
         ItemInventoryCheckSystem::IsEnoughItem(price);
}

bool EventBingoCheckSystem::IsPossibleFetch() {
  return EventCheckSystem::IsPlayingEvent(EventEnum::Bingo) && !IsBoardFull() && Data().SelectionVoucherCount > 0;
}

EventBingoDrawResult EventBingoRecordSystem::OnTryPlayOnce() {
  if (!BingoSeason.Bind()) {
    Alert::FlowNotice::Key("Lang_Default_Alert_Event_End");
    return {};
  }
  BeginNextBoard();  // the rewards, or the last level, may have changed since the board was filled
  if (IsBoardFull()) {
    Alert::FlowNotice::Key(Claim::IsPossibleEvenOne(BingoLines) ? "Lang_Event_Bingo_UI_Alert_Claim_First"
                                                                : "Lang_Event_Bingo_UI_Alert_All_Asleep");
    return {};
  }
  const int index = Random::Shared().Range(0, EventSTO::BingoBlocks);
  EventBingoDrawResult result{.DrawSlotIndex = index, .IsDuplicate = Check::IsMarkedSlot(index)};
  if (!result.IsDuplicate) {
    result.GrantedRewardItemList = ItemPackSystem::GetItemPackList(Check::GetRewardPackKey(index));
  }
  const auto count = [&result] {
    if (result.IsDuplicate) return FeedDog();
    Data().MarkedNumberList.push_back(result.DrawSlotIndex);
    result.IsBoardCompleted = IsBoardFull();
    BeginNextBoard();
  };
  const ItemTransaction draw{.Price = Check::GetPlayNeedItemData(),
                             .Gains = result.GrantedRewardItemList,
                             .Toast = GainToast::None,
                             .IsDrawn = true,
                             .Change = count,
                             .NotEnoughKey = "Lang_Event_Bingo_UI_Alert_No_Ticket"};
  return draw.Run() ? result : EventBingoDrawResult();
}

bool EventBingoRecordSystem::OnTryUsePitySelect(int index) {
  if (!BingoSeason.Bind() || Data().SelectionVoucherCount <= 0 || index < 0 || index >= EventSTO::BingoBlocks ||
      Check::IsMarkedSlot(index)) {
    return false;
  }
  const auto fetch = [index] {
    Data().SelectionVoucherCount = Data().SelectionVoucherCount - 1;
    Data().MarkedNumberList.push_back(index);
    BeginNextBoard();
  };
  const ItemTransaction fetched{.Gains = ItemPackSystem::GetItemPackList(Check::GetRewardPackKey(index)),
                                .Toast = GainToast::None,
                                .Change = fetch};
  return fetched.Run();
}

}  // namespace Tovalen

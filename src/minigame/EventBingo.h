// Greta's Sheep: for a clover one of twenty-five sheep is counted, and falls asleep in its block. Counted again it feeds the
// dog, which fetches any sheep once it is full. When all sleep and all lines are claimed, the next board begins.
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

class EventSeason;
struct ClaimTrack;

extern const EventSeason BingoSeason;
extern const ClaimTrack BingoLines;

// Blocks count from 0, row by row. None of these changes anything.
struct EventBingoCheckSystem {
  static ItemAmounts GetPlayNeedItemData();
  static std::string GetRewardPackKey(int index);
  static int GetNeedDuplicateCount();  // for the dog to be full
  static bool IsMarkedSlot(int index);
  static bool IsFullRow(int row);
  static bool IsFullColumn(int column);
  static int GetCurrentLineCount();
  static bool IsMaxBoardLevelReached();  // no board follows this one
  static bool IsPossiblePlay();  // it runs, a sheep is awake, and a draw can be paid
  static bool IsPossibleFetch();  // it runs, a sheep is awake, and the dog is full
};

struct EventBingoDrawResult {
  int DrawSlotIndex = -1;  // none: nothing has changed, and the player was told why
  bool IsDuplicate = false;
  bool IsBoardCompleted = false;
  ItemAmounts GrantedRewardItemList;
};

struct EventBingoRecordSystem {
  static EventBingoDrawResult OnTryPlayOnce();  // drawn, paid, given and saved
  // The dog fetches this one. What it brings is told; false: it isn't full, or that sheep sleeps.
  static bool OnTryUsePitySelect(int index);
};

}  // namespace Tovalen

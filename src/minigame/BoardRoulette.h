// The Crooked Roofs: for a candle somebody behind one of the windows falls asleep and leaves a prize. Those who sleep aren't
// drawn again; when the whole house does, the owl wakes it up, and all windows are open anew.
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

class EventSeason;

extern const EventSeason BoardRouletteSeason;

struct BoardRouletteCheckSystem {
  static bool IsPlayEvent();
  static ItemAmounts GetPlayNeedItemData();
  static bool IsAlreadyGetReward(std::string_view rewardKey);
  static bool IsPossiblePlay();  // it runs, and a play can be paid
};

struct BoardRouletteDrawResult {
  std::string RewardKey;  // blank: nothing has changed, and the player was told why
  ItemAmounts Prize;
  bool IsBoardCompleted = false;  // it was the last one: all windows are open again
};

struct BoardRoulettePlaySystem {
  static std::string GetRandomRewardItemInfoKey();  // by weight, of those that are still open
  static BoardRouletteDrawResult OnPlay();  // drawn, paid, given and saved
  static bool OnCheckBoard();  // true: all windows were shut, and are open again
};

}  // namespace Tovalen

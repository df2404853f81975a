// The Old Docks: for a shell the lighthouse shines on one of sixteen prizes. Some of them are won only once.
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

class EventSeason;
struct ClaimTrack;
struct RouletteRowData;

extern const EventSeason RouletteSeason;
extern const ClaimTrack RouletteBonuses;

// None of these changes anything.
struct RouletteCheckSystem {
  static ItemAmounts GetPlayNeedItemData(int times = 1);
  static bool IsPossiblePlay();  // it runs, and a turn can be paid
  static bool IsSoldOut(const RouletteRowData& prize);  // won only once, and owned
  static int GetGrade(const RouletteRowData& prize);  // the rarer, the higher
};

// Prizes by their place in EventSTO.RouletteDataList.
struct RoulettePlaySystem {
  static std::vector<size_t> GetRandomSelect(int times = 1);  // by weight
  // So many turns at once: drawn, paid, given and saved. None: nothing has changed, and the player was told why.
  static std::vector<size_t> OnPlay(int times = 1);
  static ItemAmounts GetPrizes(const std::vector<size_t>& places);
};

}  // namespace Tovalen

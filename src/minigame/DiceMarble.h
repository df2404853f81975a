// The Teapot Oasis: a die moves the hero around a ring of cells. He gets what he lands on, and a gift for each round. The
// day's free points pay for a roll, then tea.
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

struct DiceMarbleInfo;
struct DiceMarblePlayRecordRowData;
struct Tries;

struct DiceMarbleInfoSystem {
  static const DiceMarbleInfo* GetCurrentPlayDiceMarbleInfo();  // none while the event doesn't run
};

struct DiceMarbleRecordSystem {
  // Of the season that runs, which begins on the first cell; none while the event doesn't run.
  static DiceMarblePlayRecordRowData* GetPlayData();
  static Tries GetRolls(const DiceMarbleInfo& info);
};

// Cells count from 1, which is the start.
struct DiceMarbleCellMoveSystem {
  struct Move {
    int From = 1, To = 1;
    bool IsStartPassed = false;  // or reached
  };
  static Move GetMove(int from, int face);
};

struct DiceMarblePlaySystem {
  struct Roll {
    int Face = 1;
    DiceMarbleCellMoveSystem::Move Move;
    ItemAmounts RoundReward, CellReward;
  };

  static bool IsPossiblePlay();  // it runs, and a roll can be paid
  // Drawn, paid, given and saved. None: nothing has changed, and the player was told why.
  static std::optional<Roll> OnPlay();
};

}  // namespace Tovalen

// The lucky wheel, open every day. A ticket pays for a turn, else one of the day's free ones, and a film brings another of
// those. After a turn that no ticket has paid the wheel rests for a moment.
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

struct ClaimTrack;
struct SpinRewardInfo;
struct SpinRouletteInfo;

extern const ClaimTrack SpinRouletteBonuses;

struct SpinRouletteInfoSystem {
  static const SpinRouletteInfo& GetCurrentSpinRouletteInfo();
  static int GetGrade(const SpinRewardInfo& prize);  // the rarer, the higher
};

// None of these changes anything.
struct SpinRouletteCheckSystem {
  static bool IsHavePoint();
  static bool IsHaveTicket();
  static bool IsHaveAdPoint();
  static double GetWaitSeconds();  // 0: it may turn again
  static bool IsPossiblePlayNow();  // without a film
  static bool IsNextSpinForFilm();
  static bool ShouldShowMainIconSpinRouletteNewIcon();
};

struct SpinRouletteRecordSystem {
  static int64_t GetTicketItemAmount();
  // Once a day; what was left of yesterday goes. Asked at the start, on the new day, and by the wheel itself.
  static void OnStartCheckDataAndCharge();
  static void OnFilmWatched();  // one free turn more. It stays, whatever becomes of the screen
};

struct SpinRoulettePlaySystem {
  static const SpinRewardInfo* GetOneRewardInfoPick();  // by weight
  // One turn: drawn, paid, given and saved. None: nothing has changed, and the player was told why.
  static const SpinRewardInfo* OnPlay();
};

}  // namespace Tovalen

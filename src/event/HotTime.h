// Happy hours: for a while monsters drop more gold and experience. They begin and end by the clock of the place where the
// player lives.
#pragma once

namespace Tovalen {

struct HotTimeInfo;

struct StatHotTimeSystem {
  // Begins and ends them: when play begins, and each minute. One that was over stays so, also for who turns back a clock.
  static void OnCheck();

  // Whoever is there gets one.
  static bool IsGiftWaiting();
  static bool OnClaimGift();

  static const HotTimeInfo* GetNext();  // the one that runs, else the one that comes
};

}  // namespace Tovalen

// What the hero earned while the player was away.
#pragma once

namespace Tovalen {

struct IdleRewardSystem {
  // When play begins, and when the game comes back from the background: gives all of it and shows it. Somebody who was away
  // for a moment only gets nothing.
  static void OnCheckAndPay();
};

}  // namespace Tovalen

// What the hero earned while the player was away.
#pragma once

namespace Tovalen {

struct IdleRewardSystem {
  // When play begins: gives all of it and shows it. Somebody who was away for a moment only gets nothing.
  static void OnCheckAndPay();
};

}  // namespace Tovalen

// The way from a guide quest to where it is done.
#pragma once

namespace Tovalen {

struct GuideWaySystem {
  static bool IsAnywhere();

  // Opens the screen where the guide quest in play is done, else presses what the hand shows.
  static void OnGo();
};

}  // namespace Tovalen

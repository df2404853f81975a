// The way from a guide quest to where it is done.
#pragma once

namespace Tovalen {

struct GuideWaySystem {
  // Opens the screen where the guide quest in play is done; for one of touches nothing, its steps show the way.
  static void OnGo();
};

}  // namespace Tovalen

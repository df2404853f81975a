#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

// Whether the player rated the game stays with the shop.
class GoogleReviewSystem {
 public:
  static Routine OnShowReviewPopup();  // until the shop has once taken it up
};

}  // namespace Tovalen

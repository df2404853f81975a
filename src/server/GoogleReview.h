// Whether the player rated the game stays with the shop.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

class GoogleReviewSystem {
 public:
  static Routine OnShowReviewPopup();  // until the shop has once taken it up
};

}  // namespace Tovalen

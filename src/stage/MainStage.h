#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

// The main world, in which the player's fighter farms one stage without end. Every other mode leads back here.
struct StageMainStagePlaySystem {
  static Routine StartMainStage();
};

}  // namespace Tovalen

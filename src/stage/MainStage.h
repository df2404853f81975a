// The main world, in which the player's fighter farms one stage without end. Every other mode leads back here.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct StageMainStagePlaySystem {
  static Routine StartMainStage(std::string mapKey = {});  // blank: the land of the stage
};

}  // namespace Tovalen

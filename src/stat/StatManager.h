// What makes a fighter strong: its stats, and what the fight makes of them.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class StatManager : public Singleton<StatManager> {
 public:
  void OnInit();
  bool IsDone = false;
};

}  // namespace Tovalen

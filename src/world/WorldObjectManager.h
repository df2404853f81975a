// What fighters do to each other, whatever they are.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class WorldObjectManager : public Singleton<WorldObjectManager> {
 public:
  void OnInit();
  bool IsDone = false;
};

}  // namespace Tovalen

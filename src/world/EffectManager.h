// Short effects on the field, by their key in EffectSTO.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class EffectManager : public Singleton<EffectManager> {
 public:
  void OnInit();
  bool IsDone = false;
};

}  // namespace Tovalen

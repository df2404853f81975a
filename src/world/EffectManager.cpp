#include "world/EffectManager.h"

namespace Tovalen {

void EffectManager::OnInit() {
  IsDone = true;
}

}  // namespace Tovalen

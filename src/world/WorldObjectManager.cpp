#include "world/WorldObjectManager.h"

namespace Tovalen {

void WorldObjectManager::OnInit() {
  IsDone = true;
}

}  // namespace Tovalen

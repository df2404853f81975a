/*
 * Marks the manager as done; no stats are computed here.
 */
#include "stat/StatManager.h"

namespace Tovalen {

void StatManager::OnInit() {
  IsDone = true;
}

}  // namespace Tovalen

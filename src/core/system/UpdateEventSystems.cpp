#include "core/system/UpdateEventSystems.h"

namespace Tovalen {

void UpdateBattleDataUpdateSystem::OnCheckSetBattlePowerUiAndData() {
  if (!std::exchange(isRequested, false)) return;
}

}  // namespace Tovalen

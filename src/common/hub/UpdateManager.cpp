#include "common/hub/UpdateManager.h"

#include "common/hub/ButtonRepeat.h"

namespace Tovalen {

UpdateManager::UpdateManager() : ButtonRepeatSys(std::make_unique<UpdateButtonRepeatSystem>()) {}
UpdateManager::~UpdateManager() = default;

}  // namespace Tovalen

#include "common/device/SystemManager.h"

#include "common/device/PlayerPrefsSystem.h"
#include "common/words/LanguageSystem.h"

namespace Tovalen {

SystemManager::SystemManager() = default;
SystemManager::~SystemManager() = default;

void SystemManager::OnInit() {
  LanguageSys = std::make_unique<LanguageSystem>(*DevicePreferences);
  PlayerPrefsSys = std::make_unique<PlayerPrefsSystem>(*DevicePreferences);
  isDone = true;
}

}  // namespace Tovalen

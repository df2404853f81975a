#include "common/device/SystemManager.h"

#include "common/device/PlayerPrefsSystem.h"
#include "common/words/LanguageSystem.h"
#include "save/AppSystem.h"
#include "start/AccountSystems.h"
#include "world/CameraSystem.h"

namespace Tovalen {

SystemManager::SystemManager() = default;
SystemManager::~SystemManager() = default;

void SystemManager::OnInit() {
  CameraSys = std::make_unique<CameraSystem>();
  LanguageSys = std::make_unique<LanguageSystem>(*DevicePreferences);
  AppSys = std::make_unique<AppSystem>();
  PlayerPrefsSys = std::make_unique<PlayerPrefsSystem>(*DevicePreferences);
  PowerSaveModeSys = std::make_unique<PowerSaveModeSystem>();
  FirstUserSys = std::make_unique<FirstUserSystem>();
  LogOnUserSys = std::make_unique<LogOnUserSystem>();
  StringFilterSys = std::make_unique<StringFilterSystem>();
  MarketVersionSys = std::make_unique<MarketVersionSystem>();
  GameConnectionSys = std::make_unique<GameConnectionSystem>();
  appPauseSys = &GetObject().Add<AppPauseSystem>();
  AppFocusSys = &GetObject().Add<AppFocusSystem>();
  isDone = true;
}

}  // namespace Tovalen

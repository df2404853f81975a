// The application itself and the device that it runs on.
#pragma once

#include "core/Singleton.h"

namespace Tovalen {

class AppFocusSystem;
class AppSystem;
class LanguageSystem;
class PlayerPrefsSystem;
class PowerSaveModeSystem;
class Preferences;

class SystemManager : public Singleton<SystemManager> {
 public:
  SystemManager();
  ~SystemManager() override;

  Preferences* DevicePreferences = nullptr;  // set it before OnInit

  void OnInit();
  bool isDone = false;

  std::unique_ptr<LanguageSystem> LanguageSys;            // in which language the game speaks
  std::unique_ptr<AppSystem> AppSys;                      // ends the game
  std::unique_ptr<PlayerPrefsSystem> PlayerPrefsSys;      // settings that stay on the device
  std::unique_ptr<PowerSaveModeSystem> PowerSaveModeSys;  // the dimmed game
  AppFocusSystem* AppFocusSys = nullptr;                  // tells that the player looks at the game again
};

}  // namespace Tovalen

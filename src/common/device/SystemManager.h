// The application itself and the device that it runs on.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class AppFocusSystem;
class AppPauseSystem;
class AppSystem;
class CameraSystem;
class FirstUserSystem;
class GameConnectionSystem;
class LanguageSystem;
class LogOnUserSystem;
class MarketVersionSystem;
class PlayerPrefsSystem;
class PowerSaveModeSystem;
class Preferences;
class StringFilterSystem;

class SystemManager : public Singleton<SystemManager> {
 public:
  SystemManager();
  ~SystemManager() override;

  Preferences* DevicePreferences = nullptr;  // set it before OnInit

  void OnInit();
  bool isDone = false;

  std::unique_ptr<CameraSystem> CameraSys;  // what of the field is seen
  std::unique_ptr<LanguageSystem> LanguageSys;  // in which language the game speaks
  std::unique_ptr<AppSystem> AppSys;  // ends the game, and saves it before
  std::unique_ptr<PlayerPrefsSystem> PlayerPrefsSys;  // settings that stay on the device
  std::unique_ptr<PowerSaveModeSystem> PowerSaveModeSys;  // the dimmed game
  std::unique_ptr<FirstUserSystem> FirstUserSys;  // the first day of a player
  std::unique_ptr<LogOnUserSystem> LogOnUserSys;  // the day of one who comes back
  std::unique_ptr<StringFilterSystem> StringFilterSys;  // words that are not allowed
  std::unique_ptr<MarketVersionSystem> MarketVersionSys;  // whether this version may play
  std::unique_ptr<GameConnectionSystem> GameConnectionSys;  // whether the servers are open
  AppPauseSystem* appPauseSys = nullptr;  // saves when the player leaves
  AppFocusSystem* AppFocusSys = nullptr;  // tells that the player looks at the game again
};

}  // namespace Tovalen

// The device that the game runs on: its settings and its language.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class LanguageSystem;
class PlayerPrefsSystem;
class Preferences;

class SystemManager : public Singleton<SystemManager> {
 public:
  SystemManager();
  ~SystemManager() override;

  Preferences* DevicePreferences = nullptr;  // set it before OnInit

  void OnInit();
  bool isDone = false;

  std::unique_ptr<LanguageSystem> LanguageSys;  // in which language the game speaks
  std::unique_ptr<PlayerPrefsSystem> PlayerPrefsSys;  // settings that stay on the device
};

}  // namespace Tovalen

// How the game ends, and what it does when the player leaves it for a while.
#pragma once

#include "core/GetDataRealTime.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class AppSystem {
 public:
  void OnGameQuit();

  void OnAppStartCountPlus();
  bool IsFirstInstall() const;  // the start sequence was never completed
};

class AppFocusSystem : public Component {
 public:
  void OnFocus(bool isFocused) override;
};

// Turns the dimmed game on and off. Whatever is only there to be looked at asks GetDataRealTime.IsPowerSaveMode.
class PowerSaveModeSystem {
 public:
  void OnPowerSaveMode() { GetDataRealTime.IsPowerSaveMode = true; }
  void OnPowerSaveModeOff() { GetDataRealTime.IsPowerSaveMode = false; }
};

}  // namespace Tovalen

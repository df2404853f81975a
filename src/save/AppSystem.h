// How the game ends, and what it does when the player leaves it for a while.
#pragma once

#include "common/GetDataRealTime.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class AppSystem {
 public:
  void OnGameQuit();

  // The game stands still while all is saved. What doesn't reach the servers in time lies on the device.
  void OnGameSaveAndQuit();

  void OnAppStartCountPlus();
  bool IsFirstInstall() const;  // the start sequence was never completed

 private:
  Routine SaveAndQuit();

  Routine saveAndQuitHandle;
};

class AppFocusSystem : public Component {
 public:
  void OnFocus(bool isFocused) override;
};

// A game in the background may end without notice, so all is saved when the player leaves.
class AppPauseSystem : public Component {
 public:
  void OnPause(bool isPaused) override;
  void OnQuit() override;

  void OnAppLeaveSave();
};

// Turns the dimmed game on and off. Whatever is only there to be looked at asks GetDataRealTime.IsPowerSaveMode.
class PowerSaveModeSystem {
 public:
  void OnPowerSaveMode() { GetDataRealTime.IsPowerSaveMode = true; }
  void OnPowerSaveModeOff() { GetDataRealTime.IsPowerSaveMode = false; }
};

}  // namespace Tovalen

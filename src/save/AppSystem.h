// How the game ends, and what it does when the player leaves it for a while.
#pragma once

#include "common/GetDataRealTime.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class AppSystem {
 public:
  static void OnGameQuit();

  // The game stands still while all is saved. What doesn't reach the device or the servers is told before it ends.
  static void OnGameSaveAndQuit();
  static inline Routine (*SendLast)() = nullptr;  // what else the servers shall have by then

  static void OnAppStartCountPlus();
  static bool IsFirstInstall();  // the start sequence was never completed

 private:
  static Routine SaveAndQuit();

  static inline Routine saveAndQuitHandle;
};

// A game in the background may end without notice, so all is saved when the player leaves.
class AppPauseSystem : public Component {
 public:
  void OnPause(bool isPaused) override;
  void OnQuit() override;

  static void OnAppLeaveSave();
};

// The back key closes what lies on top, one press one thing; when nothing is open, it asks whether to leave the game.
class UpdateAndroidBackKeyCheckSystem : public Component {
 public:
  void OnFrame() override;
  static void OnCheckExit();
};

// Turns the dimmed game on and off. Whatever is only there to be looked at asks GetDataRealTime.IsPowerSaveMode.
class PowerSaveModeSystem {
 public:
  static void OnPowerSaveMode() { GetDataRealTime.IsPowerSaveMode = true; }
  static void OnPowerSaveModeOff() { GetDataRealTime.IsPowerSaveMode = false; }
};

}  // namespace Tovalen

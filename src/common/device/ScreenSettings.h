#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

class Preferences;

// What the player may switch off, each by its key on the device.
NAMED_ENUM(ScreenSettingEnum, ScreenDamage, ScreenItemDrop, ScreenEffect, ScreenVoice)

// All are on at first. GetDataRealTime holds them for those who go by them.
class GameSettingScreenSystem {
 public:
  explicit GameSettingScreenSystem(Preferences& device) : device(device) {}

  void OnCheckStartScreen();
  static bool IsOn(ScreenSettingEnum setting);
  void OnSet(ScreenSettingEnum setting, bool isOn);

 private:
  Preferences& device;
};

}  // namespace Tovalen

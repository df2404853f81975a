// What the player has switched off on the field.
#pragma once

#include "common/GetDataRealTime.h"

namespace Tovalen {

class GameSettingScreenSystem {
 public:
  static void OnCheckStartScreen();  // as they were chosen the last time

  // One of IsShowDamage, IsItemDropMode, IsShowEffect and IsUseVoice.
  static void OnSetSwitch(bool RealTimeState::*which, bool isOn);
};

}  // namespace Tovalen

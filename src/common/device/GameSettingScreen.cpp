#include "common/device/GameSettingScreen.h"

#include "common/device/SystemManager.h"
#include "engine/storage/Preferences.h"

namespace Tovalen {

namespace {

struct Switch {
  bool RealTimeState::*Which;
  const char* Key;
};

constexpr Switch Switches[] = {{&RealTimeState::IsShowDamage, "ScreenDamage"},
                               {&RealTimeState::IsItemDropMode, "ScreenItemDrop"},
                               {&RealTimeState::IsShowEffect, "ScreenEffect"},
                               {&RealTimeState::IsUseVoice, "ScreenVoice"}};

Preferences& Device() {
  return *SystemManager::GetInstance().DevicePreferences;
}

}  // namespace

void GameSettingScreenSystem::OnCheckStartScreen() {
  for (const Switch& row : Switches) {
    if (!Device().Has(row.Key)) Device().SetInt(row.Key, 1);
    GetDataRealTime.*row.Which = Device().GetInt(row.Key) != 0;
  }
}

void GameSettingScreenSystem::OnSetSwitch(bool RealTimeState::*which, bool isOn) {
  GetDataRealTime.*which = isOn;
  Device().SetInt(std::ranges::find(Switches, which, &Switch::Which)->Key, isOn);
}

}  // namespace Tovalen

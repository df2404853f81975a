#include "common/device/ScreenSettings.h"

#include "common/GetDataRealTime.h"
#include "engine/storage/Preferences.h"

namespace Tovalen {

namespace {

bool& FlagOf(ScreenSettingEnum setting) {
  RealTimeState& now = GetDataRealTime;
  switch (setting) {
    case ScreenSettingEnum::ScreenDamage:
      return now.IsShowDamage;
    case ScreenSettingEnum::ScreenItemDrop:
      return now.IsItemDropMode;
    case ScreenSettingEnum::ScreenEffect:
      return now.IsShowEffect;
    default:
      return now.IsUseVoice;
  }
}

}  // namespace

void GameSettingScreenSystem::OnCheckStartScreen() {
  for (const auto& [key, value] : NamesOf<ScreenSettingEnum>()) {
    if (device.Has(std::string(key)))
      FlagOf(static_cast<ScreenSettingEnum>(value)) = device.GetInt(std::string(key)) != 0;
  }
}

bool GameSettingScreenSystem::IsOn(ScreenSettingEnum setting) {
  return FlagOf(setting);
}

void GameSettingScreenSystem::OnSet(ScreenSettingEnum setting, bool isOn) {
  FlagOf(setting) = isOn;
  device.SetInt(std::string(NameOf(setting)), isOn);
}

}  // namespace Tovalen

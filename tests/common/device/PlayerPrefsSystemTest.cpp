#include <fstream>

#include "common/device/GameSettingScreen.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/sound/SoundVolume.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Preferences.h"

namespace Tovalen {
namespace {

class PlayerPrefsSystemTest : public testing::Test {
 protected:
  ~PlayerPrefsSystemTest() override {
    device.Finish();
    std::remove(path.c_str());
  }

  const std::string path = testing::TempDir() + std::to_string(getpid()) + ".prefs";
  Preferences device{path};
  PlayerPrefsSystem settings{device};
};

TEST_F(PlayerPrefsSystemTest, ANewDeviceHasChosenNothing) {
  EXPECT_EQ(settings.GetLoginTypeStringOrDefault(), "");
  EXPECT_FALSE(settings.GetTermsAgreeIntBool());
  EXPECT_FALSE(settings.GetPushAgree());
  EXPECT_FALSE(settings.GetPushDND().IsDND);
  EXPECT_EQ(settings.GetPushDND().StartHour, 23);
  EXPECT_EQ(settings.GetPushDND().EndHour, 8);
  EXPECT_EQ(settings.OnGetSoundVolume(AudioMixerEnum::BGMVolume), 0);
  EXPECT_FALSE(std::ifstream(path).good());  // asking writes nothing
}

TEST_F(PlayerPrefsSystemTest, RemembersTheLastSignInForItsNotice) {
  settings.OnEnsureLastLoginTypeForNoticeFromAutoLoginIfEmpty(LoginEnum::None);
  EXPECT_EQ(settings.GetLastLoginTypeForNoticeOrEmpty(), "");
  settings.OnSetLoginCompleteByGoogle();
  settings.OnEnsureLastLoginTypeForNoticeFromAutoLoginIfEmpty(LoginEnum::Apple);
  const std::string last = settings.GetLastLoginTypeForNoticeOrEmpty();
  EXPECT_EQ(last, "Google");
  device.DeleteAll();
  settings.OnRestoreLastLoginTypeForNoticeAfterDeleteAll(last);
  device.Finish();
  const Preferences nextStart(path);
  EXPECT_EQ(nextStart.GetString("LastLoginTypeForNotice"), "Google");
  EXPECT_FALSE(nextStart.Has("AutoLoginType"));
}

TEST_F(PlayerPrefsSystemTest, WhatTheFieldShowsStaysAsChosen) {
  SystemManager::GetInstance().DevicePreferences = &device;
  GameSettingScreenSystem::OnCheckStartScreen();
  for (const char* key : {"ScreenDamage", "ScreenItemDrop", "ScreenEffect", "ScreenVoice"}) {
    EXPECT_EQ(device.GetInt(key), 1) << key;
  }
  GameSettingScreenSystem::OnSetSwitch(&RealTimeState::IsShowEffect, false);
  GetDataRealTime = {};
  GameSettingScreenSystem::OnCheckStartScreen();
  EXPECT_FALSE(GetDataRealTime.IsShowEffect);
  EXPECT_TRUE(GetDataRealTime.IsUseVoice);
  GetDataRealTime = {};
  FrameLoop::Get().Clear();
}

}  // namespace
}  // namespace Tovalen

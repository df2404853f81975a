#include "common/GetDataRealTime.h"
#include "common/device/SystemManager.h"
#include "common/sound/SoundManager.h"
#include "data/tables/EditTable.h"
#include "engine/audio/Sounds.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "engine/storage/Preferences.h"

namespace Tovalen {
namespace {

class SoundManagerTest : public testing::Test {
 protected:
  SoundManagerTest() {
    GetDataRealTime = {};
    SystemManager::GetInstance().DevicePreferences = &preferences;
    SystemManager::GetInstance().OnInit();
  }
  ~SoundManagerTest() override {
    FrameLoop::Get().Clear();
    GetDataRealTime = {};
    preferences.Finish();
    std::remove(path.c_str());
  }

  void Run(double seconds) {
    for (double gone = 0; gone < seconds - 1e-9; gone += 0.05) FrameLoop::Get().RunFrame(0.05);
  }
  float VolumeOf(const char* parameter) { return sounds.MasterMixer->GetFloat(parameter).value(); }

  const std::string path = testing::TempDir() + std::to_string(getpid()) + "SoundManagerTest.prefs";
  LogCapture log;
  Preferences preferences{path};
  SoundManager& sounds = SoundManager::GetInstance();
};

TEST_F(SoundManagerTest, TakesTheVolumesFromTheDevice) {
  preferences.SetFloat("BGMVolumeFloat", -10);
  preferences.SetFloat("SFXVolumeFloat", -300);
  sounds.OnInit();
  EXPECT_TRUE(sounds.IsDone);
  EXPECT_EQ(VolumeOf("BGMVolume"), -10);
  EXPECT_EQ(VolumeOf("SFXVolume"), -80);

  SoundVolumeControlSystem& control = *sounds.VolumeControlSys;
  struct Case {
    float Slider, Decibels, SliderAfter;
  };
  for (const Case& c : {Case{0.5f, -40, 0.5f}, {1.2f, 0, 1}, {-0.1f, -80, 0}, {0, -80, 0}}) {
    control.OnSetVolumeFromSlider(AudioMixerEnum::BGMVolume, c.Slider);
    EXPECT_FLOAT_EQ(preferences.GetFloat("BGMVolumeFloat"), c.Decibels);
    EXPECT_FLOAT_EQ(VolumeOf("BGMVolume"), c.Decibels);
    EXPECT_FLOAT_EQ(control.OnSyncSliderValue(AudioMixerEnum::BGMVolume), c.SliderAfter);
  }
  control.SetPermanentVolume(AudioMixerEnum::MasterVolume, -5);
  EXPECT_EQ(preferences.GetFloat("SFXVolumeFloat"), -5);
}

TEST_F(SoundManagerTest, NobodySpeaksLouderThanTheOtherSounds) {
  preferences.SetFloat("SFXVolumeFloat", -80);
  sounds.OnInit();
  EXPECT_EQ(VolumeOf("VoiceVolume"), -80);
  sounds.VolumeControlSys->OnSetVolumeFromSlider(AudioMixerEnum::SFXVolume, 0.75f);
  sounds.VolumeSys->OnStartDialogueBackgroundVolumeDown();
  Run(0.3);
  EXPECT_EQ(VolumeOf("VoiceVolume"), -20);  // what is lowered is the background alone
  EXPECT_EQ(VolumeOf("SFXVolume"), -60);
}

TEST_F(SoundManagerTest, LowersTheBackgroundWhileSomebodySpeaks) {
  preferences.SetFloat("BGMVolumeFloat", -10);
  preferences.SetFloat("SFXVolumeFloat", -60);
  sounds.OnInit();
  Time.Scale = 0;  // dialogues may stop the game
  sounds.VolumeSys->OnStartDialogueBackgroundVolumeDown();
  sounds.VolumeSys->OnStartDialogueBackgroundVolumeDown();
  Run(0.3);
  EXPECT_EQ(VolumeOf("BGMVolume"), -50);
  EXPECT_EQ(VolumeOf("SFXVolume"), -80);

  const std::string line = "Sound_Dialogue_GQ_001_1";
  const double seconds = Sounds::Get(line)->Seconds / 1.25;
  sounds.DialogueVoiceSys->OnVoicePlay(line, 1.25f);
  Run(seconds - 0.1);
  EXPECT_TRUE(sounds.DialogueVoiceSys->IsPlay);
  EXPECT_EQ(VolumeOf("BGMVolume"), -50);
  Run(0.6);
  EXPECT_FALSE(sounds.DialogueVoiceSys->IsPlay);
  EXPECT_EQ(VolumeOf("BGMVolume"), -10);
  EXPECT_EQ(VolumeOf("SFXVolume"), -60);
}

TEST_F(SoundManagerTest, LetsTheLastChangeOfAVolumeWin) {
  sounds.OnInit();
  sounds.PlaySys->OnVolumeUpDown(AudioMixerEnum::BGMVolume, -80, 2);
  Run(0.5);
  sounds.PlaySys->OnVolumeUpDown(AudioMixerEnum::BGMVolume, -20, 0.2);
  Run(3);
  EXPECT_EQ(VolumeOf("BGMVolume"), -20);
  sounds.PlaySys->OnVolumeUpDown(AudioMixerEnum::BGMVolume, -80, 2);
  sounds.PlaySys->OnSetVolume(AudioMixerEnum::BGMVolume, -5);
  Run(3);
  EXPECT_EQ(VolumeOf("BGMVolume"), -5);
}

TEST_F(SoundManagerTest, ChangesTheMusicOnlyForAnotherKey) {
  sounds.OnInit();
  SoundPlaySystem& play = *sounds.PlaySys;
  const auto musicIs = [&](const char* key) {
    return sounds.BGMAudioSource->Clip == Sounds::Get(key) && sounds.BGMAudioSource->IsPlaying();
  };
  play.OnBGMPlayLoop("Sound_Stage_Wrold_1", 1);
  EXPECT_TRUE(musicIs("Sound_Stage_Wrold_1"));
  sounds.BGMAudioSource->Stop();
  play.OnBGMPlayLoop("Sound_Stage_Wrold_1", 1);
  EXPECT_FALSE(sounds.BGMAudioSource->IsPlaying());
  play.OnBGMPlayLoop("Sound_Boss_BGM", 1);
  EXPECT_TRUE(musicIs("Sound_Boss_BGM"));

  play.OnPowerSaveModeBGMPlay("Sound_Power_Save_Mode");
  play.OnPowerSaveModeBGMPlay("Sound_Power_Save_Mode");
  GetDataRealTime.IsPowerSaveMode = true;
  play.OnBGMPlayLoop("Sound_Stage_Wrold_1", 1);
  Run(1.1);
  EXPECT_TRUE(musicIs("Sound_Power_Save_Mode"));
  EXPECT_EQ(VolumeOf("SFXVolume"), -80);
  GetDataRealTime.IsPowerSaveMode = false;
  play.OnPowerSaveModeBGMStop();
  Run(1.1);
  EXPECT_TRUE(musicIs("Sound_Stage_Wrold_1"));  // of where the hero is by now
  EXPECT_EQ(VolumeOf("SFXVolume"), 0);
}

TEST_F(SoundManagerTest, ReplacesTheMusicForACutscene) {
  sounds.OnInit();
  SoundPlaySystem& play = *sounds.PlaySys;
  play.OnBGMPlayLoop("Sound_Stage_Wrold_1", 1);
  Run(2);
  play.OnBGMBridgePlayLoop("Sound_Boss_BGM");
  Run(1.1);
  EXPECT_EQ(VolumeOf("BGMVolume"), -80);
  EXPECT_EQ(VolumeOf("SFXVolume"), -80);
  EXPECT_EQ(VolumeOf("BGMBridgeVolume"), 0);
  play.OnBGMBridgeStop();
  EXPECT_TRUE(sounds.BGMBridgeAudioSource->IsPlaying());
  Run(1.1);
  EXPECT_FALSE(sounds.BGMBridgeAudioSource->IsPlaying());
  EXPECT_EQ(VolumeOf("BGMVolume"), 0);

  play.OnUIBridgeSoundPlay("Sound_Item_Upgrade");
  EXPECT_TRUE(sounds.BGMBridgeAudioSource->IsPlaying());
  EXPECT_EQ(VolumeOf("BGMBridgeVolume"), 0);  // or it would not be heard
}

TEST_F(SoundManagerTest, PlaysOneSoundForManyThatFall) {
  sounds.OnInit();
  const auto clip = Sounds::Get("Sound_Monster_Die");
  const auto soundsAfter = [&](auto act) {
    const long before = clip.use_count();  // each sounding holds the clip
    act();
    return clip.use_count() - before;
  };
  const auto fifty = [&] {
    for (int i = 0; i < 50; ++i) sounds.BattleEffectPlaySys->OnMonsterDiePlay();
  };
  sounds.BattleEffectPlaySys->OnMonsterDiePlay();  // brings the clip into the cache
  EXPECT_EQ(soundsAfter(fifty), 0);
  Run(0.25);
  EXPECT_EQ(soundsAfter(fifty), 1);
  Run(0.25);
  GetDataRealTime.IsPowerSaveMode = true;
  EXPECT_EQ(soundsAfter(fifty), 0);
}

TEST_F(SoundManagerTest, PitchesHitsAnew) {
  sounds.OnInit();
  const uint64_t luck = Random(7).Next();
  Random::Shared().Seed(7);
  std::set<double> ends;  // a higher one is over sooner
  for (int i = 0; i < 8; ++i) {
    sounds.BattleEffectPlaySys->OnMonsterHitPlay();
    const double begin = Time.Real;
    while (sounds.EffectAudioSource->IsPlaying()) FrameLoop::Get().RunFrame(0.002);
    ends.insert(std::round((Time.Real - begin) * 500));
  }
  EXPECT_GT(ends.size(), 2u);
  EXPECT_EQ(Random::Shared().Next(), luck);  // the game's luck doesn't depend on what is heard
}

TEST_F(SoundManagerTest, SpeaksTheLanguageInUse) {
  sounds.OnInit();
  EditTable<SoundSTO> table;
  const SoundGlobalInfo info{"Sound_Ui_02", "Sound_Ui_03", "Sound_Ui_04"};
  struct Case {
    SystemLanguage Language;
    std::string Address;
  };
  for (const Case& c : {Case{SystemLanguage::Japanese, info.Japan},
                        {SystemLanguage::Korean, info.Korea},
                        {SystemLanguage::Vietnamese, info.English}}) {
    const std::string key = "Test_" + c.Address;  // a clip is kept once it was found
    table->SoundGlobalDic.Add(key, info);
    GetDataRealTime.LanguageUse = c.Language;
    EXPECT_EQ(sounds.GlobalPlaySys->GetAudioClip(key), Sounds::Get(c.Address));
  }
}

TEST_F(SoundManagerTest, LetsAPartnerSpeakOnlyWhenVoicesAreOn) {
  sounds.OnInit();
  sounds.PartnerVoicePlaySys->GetVoiceKeys = [](const std::string& partner) {
    return partner == "Mute" ? std::vector<std::string>() : std::vector<std::string>{"Sound_Partner_25_01"};
  };
  sounds.PartnerVoicePlaySys->OnPlayPartnerVoice("Item_Partner_25");
  EXPECT_TRUE(sounds.VoiceAudioSource->IsPlaying());
  sounds.PartnerVoicePlaySys->OnPlayPartnerVoice("Mute");
  EXPECT_FALSE(sounds.VoiceAudioSource->IsPlaying());
  GetDataRealTime.IsUseVoice = false;
  sounds.PartnerVoicePlaySys->OnPlayPartnerVoice("Item_Partner_25");
  sounds.DialogueVoiceSys->OnVoicePlay("Sound_Dialogue_GQ_003", 1);
  EXPECT_FALSE(sounds.VoiceAudioSource->IsPlaying());
}

TEST_F(SoundManagerTest, PlaysTheTitleUnlessTheMusicIsOff) {
  preferences.SetFloat("BGMVolumeFloat", -80);
  sounds.OnInit();
  sounds.StartSceneBGMClipJapaneseOrEtc = Sounds::Get("Bgm_Title");
  sounds.PlaySys->OnPlayStartSceneBGM();
  EXPECT_FALSE(sounds.BGMAudioSource->IsPlaying());
  sounds.VolumeControlSys->SetPermanentVolume(AudioMixerEnum::BGMVolume, -79);
  sounds.PlaySys->OnPlayStartSceneBGM();
  EXPECT_TRUE(sounds.BGMAudioSource->IsPlaying());
  GetDataRealTime.LanguageUse = SystemLanguage::Korean;
  sounds.PlaySys->OnPlayStartSceneBGM();
  EXPECT_TRUE(log.Contains("[SoundPlaySystem] AudioClip is null for system language: Korean"));
}

TEST_F(SoundManagerTest, ReportsWhatIsMissingAndGoesOn) {
  sounds.OnInit();
  sounds.PlaySys->OnEffectSoundPlay("Sound_Nothing");
  sounds.PlaySys->OnEffectSoundPlay("Sound_Nothing");
  EXPECT_EQ(std::count(log.Lines.begin(), log.Lines.end(), log.Lines.back()), 1);
  EXPECT_TRUE(log.Contains("GetAudioClip 특정하는 사운드 키가 없음 :Sound_Nothing"));

  sounds.MasterMixer = nullptr;
  sounds.VolumeControlSys->SetPermanentVolume(AudioMixerEnum::BGMVolume, -30);
  sounds.PlaySys->OnBGMPlayLoop("Sound_Boss_BGM", 1);
  EXPECT_TRUE(log.Contains("[SoundVolumeControl-Error] MasterMixer가 null: BGMVolume, dB=-30"));
  EXPECT_EQ(sounds.VolumeControlSys->GetCurrentMixerVolume(AudioMixerEnum::BGMVolume), -30);
}

}  // namespace
}  // namespace Tovalen

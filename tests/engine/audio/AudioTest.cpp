#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "FullDisk.h"
#include "data/tables/SoundSTO.h"
#include "engine/Log.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioOutput.h"
#include "engine/audio/Sounds.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Object.h"

namespace Tovalen {
namespace {

std::shared_ptr<AudioClip> ClipOf(double seconds, int16_t sample = 0) {
  return std::make_shared<AudioClip>("Test", seconds, [=](Recording& to) {
    const size_t frames = static_cast<size_t>(seconds * AudioClip::SampleRate);
    to.Samples.assign(2 * frames, sample);
    to.Ready = frames;
  });
}

TEST(AudioSource, KeepsItsTimesOnTheClockWithoutACard) {
  Object object("Sounds");
  AudioSource& source = object.Add<AudioSource>();
  source.Play();
  EXPECT_FALSE(source.IsPlaying());  // no clip

  source.Clip = ClipOf(3);
  source.Pitch = 1.5f;
  source.Play();
  Time.Advance(1);
  source.Pause();
  EXPECT_FALSE(source.IsPlaying());
  Time.Advance(10);
  source.Resume();
  Time.Advance(0.9);
  EXPECT_TRUE(source.IsPlaying());
  Time.Advance(0.2);
  EXPECT_FALSE(source.IsPlaying());

  source.IsLoop = true;
  source.Play();
  Time.Advance(100);
  EXPECT_TRUE(source.IsPlaying());
  source.Stop();
  EXPECT_FALSE(source.IsPlaying());
}

TEST(AudioClip, IsMadeAnewOnceItWasForgotten) {
  const auto clip = ClipOf(0.1, 5);
  auto held = clip->Make();
  EXPECT_FALSE(clip->Forget());
  EXPECT_EQ(clip->Make(), held);
  held = nullptr;
  EXPECT_TRUE(clip->Forget());
  EXPECT_EQ(clip->Make()->Samples.front(), 5);
}

TEST(AudioSource, PlaysOthersOverItsClip) {
  Object object("Sounds");
  AudioSource& source = object.Add<AudioSource>();
  source.Clip = ClipOf(1);
  source.Play();
  source.PlayOnce(ClipOf(2));
  source.PlayOnce(nullptr);
  Time.Advance(0.5);
  source.Play();  // anew; the other goes on
  Time.Advance(1.2);
  EXPECT_TRUE(source.IsPlaying());
  source.Stop();
  EXPECT_FALSE(source.IsPlaying());
}

TEST(AudioMixer, SetsVolumesByName) {
  EXPECT_EQ(AudioMixer::Load("EtcFiles/NoMixer"), nullptr);
  const auto mixer = AudioMixer::Load("EtcFiles/MasterMixer");
  ASSERT_TRUE(mixer);
  for (const char* parameter : {"MasterVolume", "BGMVolume", "SFXVolume", "BGMBridgeVolume"}) {
    EXPECT_EQ(mixer->GetFloat(parameter), 0) << parameter;
    EXPECT_TRUE(mixer->SetFloat(parameter, -100));
    EXPECT_EQ(mixer->GetFloat(parameter), -80);
  }
  EXPECT_FALSE(mixer->SetFloat("Voice", 0));
  EXPECT_FALSE(mixer->SetFloat("", 0));
  EXPECT_EQ(mixer->GetFloat("Voice"), std::nullopt);
  EXPECT_TRUE(mixer->FindGroup("Voice"));
  EXPECT_FALSE(mixer->FindGroup("Voices"));
}

// What goes to the card, a block at a time.
class VoiceMixTest : public testing::Test {
 protected:
  std::shared_ptr<Voice> Start(double seconds, const char* group) {
    auto voice = std::make_shared<Voice>();
    voice->Heard = ClipOf(seconds, 16384)->Make();
    voice->Group = mixer->FindGroup(group);
    mix.Add(voice);
    return voice;
  }

  std::vector<float> Fill() {
    std::vector<float> block(2 * 320);  // 10 ms
    mix.Fill(block);
    return block;
  }

  std::unique_ptr<AudioMixer> mixer = AudioMixer::Load("EtcFiles/MasterMixer");
  VoiceMix mix;
};

TEST_F(VoiceMixTest, MakesGroupsSofterTogether) {
  mixer->SetFloat("MasterVolume", -20);
  mixer->SetFloat("BGMVolume", -20);
  Start(1, "BGM");
  EXPECT_NEAR(Fill().back(), 0.005, 1e-5);
  Start(1, "SFX");
  EXPECT_NEAR(Fill().back(), 0.055, 1e-5);
  mixer->SetFloat("MasterVolume", -80);
  Fill();
  EXPECT_EQ(Fill().back(), 0);
}

TEST_F(VoiceMixTest, NeitherClicksNorCracks) {
  const auto voice = Start(0.105, "SFX");
  voice->IsLoop = true;
  Fill();
  for (std::atomic<bool>* change : {&voice->IsMute, &voice->IsPaused, &voice->IsStopped}) {
    const std::vector<float> block = Fill();
    *change = true;
    const std::vector<float> fading = Fill();
    EXPECT_NEAR(fading.front(), block.back(), 0.01);
    EXPECT_LT(fading.back(), 0.01);
    EXPECT_EQ(Fill().back(), 0);
    if (change != &voice->IsStopped) *change = false;
    Fill();
  }
  EXPECT_EQ(voice.use_count(), 1);  // a stopped one is let go

  for (int i = 0; i < 20; ++i) Start(1, "SFX");
  EXPECT_LE(Fill().back(), 1);
}

TEST_F(VoiceMixTest, FadesFromOneMusicToTheNext) {
  const auto old = Start(1, "BGM");
  const auto next = std::make_shared<Voice>();
  const auto heard = std::make_shared<Recording>();
  next->Presence = 0;
  old->FadeSeconds = next->FadeSeconds = 0.1f;
  old->Next = next->Heard = heard;
  old->IsStopped = true;
  mix.Add(next);
  for (int i = 0; i < 20; ++i) EXPECT_NEAR(Fill().back(), 0.5, 1e-4);  // until the next one is there

  heard->Samples.assign(2 * AudioClip::SampleRate, 16384);
  heard->Ready = AudioClip::SampleRate;
  for (int i = 0; i < 10; ++i) {
    const float loudness = Fill().back();
    EXPECT_GT(loudness, 0.49) << i;
    EXPECT_LT(loudness, 0.72) << i;  // as two of them are that have nothing in common
  }
  EXPECT_EQ(old.use_count(), 1);
  EXPECT_NEAR(Fill().back(), 0.5, 1e-4);
}

TEST_F(VoiceMixTest, WaitsForMusicThatIsStillBeingMade) {
  const auto heard = std::make_shared<Recording>();
  heard->Samples.assign(2 * 960, 16384);
  std::fill_n(heard->Samples.begin(), 2 * 320, int16_t{8192});  // the first time around
  heard->LoopFrom = 320;
  heard->Ready = 160;
  const auto voice = std::make_shared<Voice>();
  voice->IsLoop = true;
  voice->Heard = heard;
  mix.Add(voice);
  EXPECT_EQ(Fill().back(), 0);
  heard->Ready = 960;
  EXPECT_GT(Fill().back(), 0.24);
  for (int i = 0; i < 5; ++i) Fill();
  for (int i = 0; i < 5; ++i) EXPECT_NEAR(Fill().front(), 0.5, 1e-4);
}

TEST_F(VoiceMixTest, EndsWithItsClip) {
  const auto voice = Start(0.03, "SFX");
  voice->Pitch = 2;
  EXPECT_NE(Fill().back(), 0);
  const std::vector<float> last = Fill();
  EXPECT_NE(last.front(), 0);
  EXPECT_EQ(last.back(), 0);
  EXPECT_EQ(voice.use_count(), 1);
}

// The system writes into a file instead of a card; on a full disk it fails like one that is pulled out.
TEST(AudioOutput, GoesOnWithItsMusicOnceThereIsACardAgain) {
  const std::filesystem::path file = std::filesystem::temp_directory_path() / ("sound-" + std::to_string(getpid()));
  setenv("SDL_AUDIODRIVER", "disk", 1);
  setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
  const auto playUntilWritten = [&](uintmax_t bytes) {
    std::error_code none;
    for (int i = 0; i < 1000 && (!exists(file) || file_size(file, none) < bytes); ++i) {
      Time.Advance(1);
      AudioOutput::KeepOpen();
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
  };
  Object object("Sounds");
  AudioSource& source = object.Add<AudioSource>();
  source.Clip = ClipOf(1, 16384);
  source.IsLoop = true;
  AudioOutput::Allow();
  {
    const FullDisk disk;
    source.Play();
    playUntilWritten(1);
  }
  playUntilWritten(20'000);
  AudioOutput::Close();

  std::vector<float> heard(5000);
  std::ifstream(file).read(reinterpret_cast<char*>(heard.data()), 20'000);
  EXPECT_EQ(heard.back(), 0.5f);
  std::filesystem::remove(file);
  unsetenv("SDL_AUDIODRIVER");
  unsetenv("SDL_DISKAUDIOFILE");
}

TEST(Sounds, HaveARecipeWithoutFaultForEveryKey) {
  const LogCapture log;
  std::vector<std::string> keys{"Bgm_Title"};
  for (const auto& [name, value] : NamesOf<SoundKeyEnum>()) keys.emplace_back(name);
  for (const std::string& key : keys) {
    ASSERT_TRUE(Sounds::Has(key)) << key;
    EXPECT_GT(Sounds::Get(key)->Seconds, 0.1) << key;
    EXPECT_EQ(Sounds::Get(key), Sounds::Get(key));
  }
  EXPECT_EQ(log.Lines, std::vector<std::string>());
  EXPECT_FALSE(Sounds::Has("Sound_Nothing"));
  EXPECT_EQ(Sounds::Get("Sound_Nothing"), nullptr);
}

// How loud a sound is on the whole, in dB, after a look at its peaks and its ends.
double CheckedLoudness(const char* key) {
  const auto clip = Sounds::Get(key);
  const Recording& heard = *clip->Make();
  const std::vector<int16_t>& samples = heard.Samples;
  EXPECT_EQ(heard.Ready, samples.size() / 2) << key;
  EXPECT_NEAR(static_cast<double>(samples.size() / 2 - heard.LoopFrom) / AudioClip::SampleRate, clip->Seconds, 1e-3);

  double power = 0;
  int highest = 0, steepest = 0;
  for (size_t i = 0; i < samples.size(); ++i) {
    power += samples[i] * samples[i];
    highest = std::max(highest, std::abs(samples[i]));
    if (i >= 2) steepest = std::max(steepest, std::abs(samples[i] - samples[i - 2]));
  }
  EXPECT_LT(highest, 30000) << key;
  EXPECT_LE(std::abs(samples[2 * heard.LoopFrom] - samples[samples.size() - 2]), steepest) << key;  // a loop's seam
  return 10 * std::log10(power / static_cast<double>(samples.size())) - 20 * std::log10(32768);
}

TEST(Sounds, AreAboutAsLoudAsEachOther) {
  const double music = CheckedLoudness("Sound_Stage_Wrold_1");
  EXPECT_NEAR(music, -20, 3);
  for (const char* key : {"Sound_Bgm_Battle_Boss", "Sound_Victory", "Sound_Boss_Warning", "Sound_Dialogue_GQ_001_1"}) {
    EXPECT_NEAR(CheckedLoudness(key), music, 6) << key;
  }
}

}  // namespace
}  // namespace Tovalen

// All that is heard. Any feature plays a sound by its key:
//
//   SoundManager::GetInstance().PlaySys->OnEffectSoundPlay("Sound_Item_Open");
//
// Sounds and their pauses run on real time.
#pragma once

#include "common/sound/SoundVolume.h"
#include "data/tables/SoundSTO.h"
#include "engine/Random.h"
#include "engine/audio/Audio.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

using AudioClipDic = Dic<std::string, std::shared_ptr<AudioClip>>;  // by sound key; a missing clip stays missing

// Finds what the table of sounds says of a key. Unknown keys are reported.
class SoundInfoSystem {
 public:
  static std::shared_ptr<AudioClip> GetAudioClip(const std::string& key);
};

// Music, and the sounds of effects and screens. Silent in power-save mode, but for the music that belongs to it.
class SoundPlaySystem {
 public:
  explicit SoundPlaySystem(SoundManager& manager) : manager(manager) {}

  // --- Once, over all that plays ---
  void OnEffectSoundPlay(const std::string& key);
  void OnEffectSoundPlay(const std::string& key, double delaySeconds);  // game time, as the effects that it goes with
  void OnEffectOnlyOnePlay(const std::string& key, double seconds);  // not within so many seconds of the last one
  void OnUIButtonSoundPlay(const std::string& key = "Sound_Ui_Button_Click");
  void OnUIBridgeSoundPlay(const std::string& key);  // heard where effects are faded out

  // --- Music ---
  void OnBGMPlayLoop(const std::string& key, double fadeSeconds);
  void OnBGMPause();
  void OnBGMResume();
  void OnBGMBridgePlayLoop(const std::string& key);  // in place of the music and of all effects
  void OnBGMBridgeStop();
  void OnPowerSaveModeBGMPlay(const std::string& key);
  void OnPowerSaveModeBGMStop();
  void OnPlayStartSceneBGM();

  void OnVolumeUpDown(AudioMixerEnum group, float decibels, double seconds);
  void OnSetVolume(AudioMixerEnum group, float decibels);

 private:
  void PlayMusic(const std::string& key, double fadeSeconds = 1);
  Routine PlayLater(std::string key, double seconds);

  SoundManager& manager;
  AudioClipDic recycleAudioDic;
  Dic<std::string, double> playedAt;  // each effect, in real time
  std::string prevSoundKey;  // the music now chosen
  std::string prevSoundKeyBeforePowerSave;  // comes back after power-save mode
  bool isMusicReplaced = false;  // the bridge plays
  Routine onlyOneHandle;
};

// The sounds of a fight, each at most five times a second, however many fall, and never twice at the same pitch.
class SoundBattleEffectPlaySystem {
 public:
  explicit SoundBattleEffectPlaySystem(SoundManager& manager) : manager(manager) {}

  void OnBossDiePlay();
  void OnMonsterDiePlay();
  void OnMonsterHitPlay();
  void OnCriticalHitPlay();
  void OnStrokePlay(const std::string& key);  // of the weapon that strikes
  void OnDropCollectPlay();
  void OnThudPlay();  // somebody lands
  void OnSnorePlay();  // somebody fell asleep
  void OnRoarPlay();
  void OnYawnPlay();
  void OnCrownPlay();

 private:
  void Play(Routine& handle, const std::string& key, double quietSeconds = 0.2);  // until it is heard again
  float NextPitch();

  SoundManager& manager;
  AudioClipDic recycleAudioDic;
  Random chance{1};  // its own, or the game's luck would depend on what is heard
  size_t lastPitch = 0;
  Routine bossDieHandle, monsterDieHandle, monsterHitHandle, criticalHitHandle, strokeHandle, dropCollectHandle,
      thudHandle, snoreHandle, crownHandle, roarHandle, yawnHandle;
};

// Sounds that differ by language.
class SoundGlobalPlaySystem {
 public:
  explicit SoundGlobalPlaySystem(SoundManager& manager) : manager(manager) {}

  // The chimes of a new level and of screens that open keep still while a guide speaks, and with "Voices and chimes" off.
  static bool IsChiming();
  void OnUiSoundPlay(SoundKeyEnum key);

  std::shared_ptr<AudioClip> GetAudioClip(SoundKeyEnum key);
  std::shared_ptr<AudioClip> GetAudioClip(const std::string& key);
  std::shared_ptr<AudioClip> GetAudioClipForPartnerVoice(const std::string& key);

  void OnPartnerSoundPlay(const std::string& key);
  void OnPartnerSoundStop();

 private:
  SoundManager& manager;
  AudioClipDic recycleAudioDic;
};

// One voice at a time speaks the lines of dialogues.
class SoundDialogueVoiceSystem {
 public:
  explicit SoundDialogueVoiceSystem(SoundManager& manager) : manager(manager) {}

  bool IsPlay = false;  // a line of a dialogue is heard

  void OnVoicePlay(const std::string& key, float pitch);
  void OnVoiceStop();  // also ends the hush of a dialogue
  void OnPlayGuideSlotVoice(const std::string& key);
  void OnPartnerVoicePlay(const std::string& key);

 private:
  Routine MonitorVoice(double seconds);

  SoundManager& manager;
  Routine voicePlayMonitorHandle;
};

// Lets a partner say one of its lines.
class SoundPartnerVoicePlaySystem {
 public:
  explicit SoundPartnerVoicePlaySystem(SoundManager& manager) : manager(manager) {}

  // The sound keys of a partner's lines; the partners' manager sets it.
  std::function<std::vector<std::string>(const std::string& partnerKey)> GetVoiceKeys;

  void OnPlayPartnerVoice(const std::string& partnerKey);

 private:
  SoundManager& manager;
};

class SoundLevelUpPlaySystem {
 public:
  explicit SoundLevelUpPlaySystem(SoundManager& manager) : manager(manager) {}

  void PlayLevelUpSound();  // at most once in five seconds

 private:
  SoundManager& manager;
  Routine levelUpSoundHandle;
};

class SoundManager : public Singleton<SoundManager> {
 public:
  void OnInit();
  bool IsDone = false;

  AudioSource* EffectAudioSource = nullptr;  // effects and screens
  AudioSource* BGMAudioSource = nullptr;  // music
  AudioSource* BGMBridgeAudioSource = nullptr;  // music that replaces it for a while
  AudioSource* VoiceAudioSource = nullptr;  // dialogues and partners
  std::array<AudioSource*, 4> AllSources() const;

  std::unique_ptr<AudioMixer> MasterMixer;

  // The music of the title, which the start scene brings.
  std::shared_ptr<AudioClip> StartSceneBGMClipKorean;
  std::shared_ptr<AudioClip> StartSceneBGMClipJapaneseOrEtc;

  std::unique_ptr<SoundPlaySystem> PlaySys;
  std::unique_ptr<SoundVolumeSystem> VolumeSys;
  std::unique_ptr<SoundVolumeControlSystem> VolumeControlSys;
  std::unique_ptr<SoundBattleEffectPlaySystem> BattleEffectPlaySys;
  std::unique_ptr<SoundDialogueVoiceSystem> DialogueVoiceSys;
  std::unique_ptr<SoundGlobalPlaySystem> GlobalPlaySys;
  std::unique_ptr<SoundPartnerVoicePlaySystem> PartnerVoicePlaySys;
  std::unique_ptr<SoundLevelUpPlaySystem> SoundLevelUpPlaySys;

 private:
  void SetAudioMixerDefault();
};

}  // namespace Tovalen

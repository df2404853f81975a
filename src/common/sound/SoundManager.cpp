#include "common/sound/SoundManager.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/sound/PlaySound.h"
#include "engine/Number.h"
#include "engine/Random.h"
#include "engine/audio/Sounds.h"
#include "engine/loop/FrameTime.h"

namespace Tovalen {
namespace {

void PlayLoop(AudioSource& source, std::shared_ptr<AudioClip> clip, double fadeSeconds = 0) {
  source.Clip = std::move(clip);
  source.IsLoop = true;
  source.Play(fadeSeconds);
}

// Runs for as long as a sound may not be heard again.
Routine KeepQuiet(double seconds) {
  co_await RealSeconds{seconds};
}

const std::string& AddressInUse(const SoundGlobalInfo& info) {
  if (GetDataRealTime.LanguageUse == SystemLanguage::Japanese) return info.Japan;
  if (GetDataRealTime.LanguageUse == SystemLanguage::Korean) return info.Korea;
  return info.English;
}

const std::shared_ptr<AudioClip>& ClipIn(AudioClipDic& cache, const std::string& key) {
  if (const auto* known = cache.Find(key)) return *known;
  return cache[key] = SoundInfoSystem::GetAudioClip(key);
}

}  // namespace

// Popups are there before the sounds.
void PlaySound(const std::string& key) {
  const SoundManager& sound = SoundManager::GetInstance();
  if (sound.IsDone) sound.PlaySys->OnEffectSoundPlay(key);
}

// --- Clips ---

std::shared_ptr<AudioClip> SoundInfoSystem::GetAudioClip(const std::string& key) {
  if (key.empty()) return nullptr;
  if (const SoundInfo* info = SoundSTO::GetInstance().Dic.Find(key)) return Sounds::Get(info->Audio_Address);
  CustomLog::ErrorStop("GetAudioClip 특정하는 사운드 키가 없음 :" + key);
  return nullptr;
}

// --- Effects and screens ---

void SoundPlaySystem::OnEffectSoundPlay(const std::string& key) {
  constexpr double ShortestPause = 0.08;  // a held button presses with every frame
  if (GetDataRealTime.IsPowerSaveMode) return;
  const double* last = playedAt.Find(key);
  if (last && Time.Real - *last < ShortestPause) return;
  playedAt[key] = Time.Real;
  manager.EffectAudioSource->PlayOnce(ClipIn(recycleAudioDic, key));
}

void SoundPlaySystem::OnEffectSoundPlay(const std::string& key, double delaySeconds) {
  if (GetDataRealTime.IsPowerSaveMode) return;
  PlayLater(key, delaySeconds).TieTo(manager.GetObject());
}

Routine SoundPlaySystem::PlayLater(std::string key, double seconds) {
  if (seconds > 0) co_await Seconds{seconds};
  manager.EffectAudioSource->PlayOnce(ClipIn(recycleAudioDic, key));
}

void SoundPlaySystem::OnEffectOnlyOnePlay(const std::string& key, double seconds) {
  if (GetDataRealTime.IsPowerSaveMode || onlyOneHandle.IsRunning()) return;
  OnEffectSoundPlay(key);
  onlyOneHandle = KeepQuiet(seconds);
}

void SoundPlaySystem::OnUIButtonSoundPlay(const std::string& key) {
  OnEffectSoundPlay(key);
}

void SoundPlaySystem::OnUIBridgeSoundPlay(const std::string& key) {
  if (GetDataRealTime.IsPowerSaveMode) return;
  // The group was left silent when its last music ended.
  if (!manager.BGMBridgeAudioSource->IsPlaying()) {
    const float volume = manager.VolumeControlSys->GetPermanentVolume(AudioMixerEnum::BGMBridgeVolume);
    OnSetVolume(AudioMixerEnum::BGMBridgeVolume, volume);
  }
  manager.BGMBridgeAudioSource->PlayOnce(ClipIn(recycleAudioDic, key));
}

// --- Music ---

void SoundPlaySystem::PlayMusic(const std::string& key, double fadeSeconds) {
  prevSoundKey = key;
  PlayLoop(*manager.BGMAudioSource, ClipIn(recycleAudioDic, key), fadeSeconds);
}

void SoundPlaySystem::OnBGMPlayLoop(const std::string& key, double fadeSeconds) {
  if (GetDataRealTime.IsPowerSaveMode) {
    prevSoundKeyBeforePowerSave = key;  // the hero has gone on meanwhile
    return;
  }
  if (key == prevSoundKey) return;
  PlayMusic(key, fadeSeconds);
  OnBGMBridgeStop();
  OnVolumeUpDown(AudioMixerEnum::BGMVolume, manager.VolumeControlSys->GetPermanentVolume(AudioMixerEnum::BGMVolume),
                 fadeSeconds);
}

void SoundPlaySystem::OnBGMPause() {
  if (manager.BGMAudioSource->IsPlaying()) manager.BGMAudioSource->Pause();
}

void SoundPlaySystem::OnBGMResume() {
  manager.BGMAudioSource->Resume();
}

void SoundPlaySystem::OnBGMBridgePlayLoop(const std::string& key) {
  if (GetDataRealTime.IsPowerSaveMode) return;
  OnVolumeUpDown(AudioMixerEnum::BGMBridgeVolume,
                 manager.VolumeControlSys->GetPermanentVolume(AudioMixerEnum::BGMVolume), 1);
  OnVolumeUpDown(AudioMixerEnum::BGMVolume, Silence, 1);
  OnVolumeUpDown(AudioMixerEnum::SFXVolume, Silence, 1);
  PlayLoop(*manager.BGMBridgeAudioSource, ClipIn(recycleAudioDic, key));
  isMusicReplaced = true;
}

void SoundPlaySystem::OnBGMBridgeStop() {
  for (const AudioMixerEnum group : {AudioMixerEnum::BGMVolume, AudioMixerEnum::SFXVolume}) {
    OnVolumeUpDown(group, manager.VolumeControlSys->GetPermanentVolume(group), 1);
  }
  OnVolumeUpDown(AudioMixerEnum::BGMBridgeVolume, Silence, 1);
  // Screens stop the bridge whenever they close; music that was never replaced goes on.
  if (!std::exchange(isMusicReplaced, false) && manager.BGMAudioSource->IsPlaying()) return;
  manager.BGMAudioSource->IsLoop = true;
  manager.BGMAudioSource->Play();
}

void SoundPlaySystem::OnPowerSaveModeBGMPlay(const std::string& key) {
  if (key != prevSoundKey) prevSoundKeyBeforePowerSave = prevSoundKey;
  OnVolumeUpDown(AudioMixerEnum::SFXVolume, Silence, 1);
  OnVolumeUpDown(AudioMixerEnum::BGMVolume, manager.VolumeControlSys->GetPermanentVolume(AudioMixerEnum::BGMVolume), 1);
  PlayMusic(key);
}

void SoundPlaySystem::OnPowerSaveModeBGMStop() {
  for (const AudioMixerEnum group : {AudioMixerEnum::BGMVolume, AudioMixerEnum::SFXVolume}) {
    OnVolumeUpDown(group, manager.VolumeControlSys->GetPermanentVolume(group), 1);
  }
  prevSoundKey = std::exchange(prevSoundKeyBeforePowerSave, "");
  if (prevSoundKey.empty()) {
    manager.BGMAudioSource->Stop();
  } else {
    PlayMusic(prevSoundKey);
  }
}

void SoundPlaySystem::OnPlayStartSceneBGM() {
  if (!manager.BGMAudioSource) {
    CustomLog::ErrorStop("[SoundPlaySystem] BGMAudioSource is null");
    return;
  }
  if (manager.VolumeControlSys->GetCurrentMixerVolume(AudioMixerEnum::BGMVolume) <= Silence) return;

  const SystemLanguage language = GetDataRealTime.LanguageUse;
  const auto& clip =
      language == SystemLanguage::Korean ? manager.StartSceneBGMClipKorean : manager.StartSceneBGMClipJapaneseOrEtc;
  if (!clip) {
    CustomLog::ErrorStop(
        FormatText("[SoundPlaySystem] AudioClip is null for system language: {0}", {NameOf(language)}));
    return;
  }
  PlayLoop(*manager.BGMAudioSource, clip);
}

// --- All of them ---

void SoundPlaySystem::OnVolumeUpDown(AudioMixerEnum group, float decibels, double seconds) {
  manager.VolumeControlSys->SetMixerVolumeGradual(group, decibels, seconds);
}

void SoundPlaySystem::OnSetVolume(AudioMixerEnum group, float decibels) {
  manager.VolumeControlSys->SetMixerVolumeImmediate(group, decibels);
}

// --- Fights ---

void SoundBattleEffectPlaySystem::Play(Routine& handle, const std::string& key, double quietSeconds) {
  if (GetDataRealTime.IsPowerSaveMode || handle.IsRunning()) return;
  manager.EffectAudioSource->PlayOnce(ClipIn(recycleAudioDic, key), NextPitch());
  handle = KeepQuiet(quietSeconds);
}

// One of three notes that suit the keys of all tunes, never the last one again.
float SoundBattleEffectPlaySystem::NextPitch() {
  constexpr std::array<double, 3> Semitones{-2, 0, 3};
  lastPitch = (lastPitch + 1 + static_cast<size_t>(chance.Range(0, 2))) % Semitones.size();
  return static_cast<float>(std::exp2(Semitones[lastPitch] / 12));
}

void SoundBattleEffectPlaySystem::OnBossDiePlay() {
  Play(bossDieHandle, "Sound_Boss_Die");
}

void SoundBattleEffectPlaySystem::OnMonsterDiePlay() {
  Play(monsterDieHandle, "Sound_Monster_Die");
}

void SoundBattleEffectPlaySystem::OnMonsterHitPlay() {
  Play(monsterHitHandle, "Sound_Get_Hit");
}

void SoundBattleEffectPlaySystem::OnCriticalHitPlay() {
  Play(criticalHitHandle, "Sound_Critical");
}

void SoundBattleEffectPlaySystem::OnDropCollectPlay() {
  Play(dropCollectHandle, "Sound_Coin");
}

void SoundBattleEffectPlaySystem::OnStrokePlay(const std::string& key) {
  Play(strokeHandle, key);
}

void SoundBattleEffectPlaySystem::OnThudPlay() {
  Play(thudHandle, "Sound_Thud", 0.25);
}

void SoundBattleEffectPlaySystem::OnSnorePlay() {
  Play(snoreHandle, "Sound_Snore", 3);
}

void SoundBattleEffectPlaySystem::OnRoarPlay() {
  Play(roarHandle, "Sound_Roar");
}

void SoundBattleEffectPlaySystem::OnYawnPlay() {
  Play(yawnHandle, "Sound_Yawn");
}

void SoundBattleEffectPlaySystem::OnCrownPlay() {
  Play(crownHandle, "Sound_Crown");
}

void SoundLevelUpPlaySystem::PlayLevelUpSound() {
  if (levelUpSoundHandle.IsRunning()) return;
  manager.GlobalPlaySys->OnUiSoundPlay(SoundKeyEnum::Sound_Ui_01);
  levelUpSoundHandle = KeepQuiet(5);
}

// --- Sounds that differ by language ---

std::shared_ptr<AudioClip> SoundGlobalPlaySystem::GetAudioClip(SoundKeyEnum key) {
  return GetAudioClip(std::string(NameOf(key)));
}

std::shared_ptr<AudioClip> SoundGlobalPlaySystem::GetAudioClip(const std::string& key) {
  if (const auto* known = recycleAudioDic.Find(key)) return *known;
  const SoundGlobalInfo* info = SoundSTO::GetInstance().SoundGlobalDic.Find(key);
  if (!info) CustomLog::ErrorStop("GetAudioClipBySto Error : " + key);
  return recycleAudioDic[key] = info ? Sounds::Get(AddressInUse(*info)) : nullptr;
}

std::shared_ptr<AudioClip> SoundGlobalPlaySystem::GetAudioClipForPartnerVoice(const std::string& key) {
  return GetAudioClip(key);
}

bool SoundGlobalPlaySystem::IsChiming() {
  const RealTimeState& state = GetDataRealTime;
  return !state.IsPowerSaveMode && state.IsUseVoice && !state.IsGuideQuestVoicePlaying;
}

void SoundGlobalPlaySystem::OnUiSoundPlay(SoundKeyEnum key) {
  if (IsChiming()) manager.EffectAudioSource->PlayOnce(GetAudioClip(key));
}

void SoundGlobalPlaySystem::OnPartnerSoundPlay(const std::string& key) {
  manager.DialogueVoiceSys->OnPartnerVoicePlay(key);
}

void SoundGlobalPlaySystem::OnPartnerSoundStop() {
  manager.DialogueVoiceSys->OnVoiceStop();
}

// --- Voices ---

void SoundDialogueVoiceSystem::OnVoicePlay(const std::string& key, float pitch) {
  if (!GetDataRealTime.IsUseVoice) return;
  AudioSource& source = *manager.VoiceAudioSource;
  if (IsPlay) {
    OnVoiceStop();
  } else {
    source.Stop();
  }

  source.Clip = SoundInfoSystem::GetAudioClip(key);
  if (!source.Clip) {
    CustomLog::ErrorStop("[SoundDialogueVoice] AudioClip is null: " + key);
    return;
  }
  source.Pitch = pitch;
  source.IsLoop = false;
  source.Play();
  IsPlay = true;
  voicePlayMonitorHandle.Stop();
  voicePlayMonitorHandle = MonitorVoice(source.Clip->Seconds / pitch).TieTo(manager.GetObject());
}

Routine SoundDialogueVoiceSystem::MonitorVoice(double seconds) {
  co_await RealSeconds{seconds};
  co_await Until{[this] { return !manager.VoiceAudioSource->IsPlaying(); }};
  if (IsPlay) OnVoiceStop();
}

void SoundDialogueVoiceSystem::OnVoiceStop() {
  voicePlayMonitorHandle.Stop();
  manager.VoiceAudioSource->Stop();
  IsPlay = false;
  manager.VolumeSys->OnStopDialogueBackgroundVolumeDown();
}

void SoundDialogueVoiceSystem::OnPlayGuideSlotVoice(const std::string& key) {
  OnVoicePlay(key, 1);
}

void SoundDialogueVoiceSystem::OnPartnerVoicePlay(const std::string& key) {
  if (!GetDataRealTime.IsUseVoice || GetDataRealTime.IsPowerSaveMode) return;
  OnVoiceStop();
  const std::shared_ptr<AudioClip> clip = manager.GlobalPlaySys->GetAudioClipForPartnerVoice(key);
  if (!clip) {
    CustomLog::ErrorStop("[SoundDialogueVoice] Partner AudioClip is null: " + key);
    return;
  }
  manager.VoiceAudioSource->Pitch = 1;  // a dialogue may have left it higher
  manager.VoiceAudioSource->PlayOnce(clip);
}

void SoundPartnerVoicePlaySystem::OnPlayPartnerVoice(const std::string& partnerKey) {
  manager.GlobalPlaySys->OnPartnerSoundStop();
  const std::vector<std::string> keys = GetVoiceKeys ? GetVoiceKeys(partnerKey) : std::vector<std::string>();
  if (keys.empty()) return;
  const int drawn = Random::Shared().Range(0, static_cast<int>(keys.size()));
  manager.GlobalPlaySys->OnPartnerSoundPlay(keys[static_cast<size_t>(drawn)]);
}

// --- The manager ---

std::array<AudioSource*, 4> SoundManager::AllSources() const {
  return {EffectAudioSource, BGMAudioSource, BGMBridgeAudioSource, VoiceAudioSource};
}

void SoundManager::OnInit() {
  EffectAudioSource = &GetObject().Add<AudioSource>();
  BGMAudioSource = &GetObject().Add<AudioSource>();
  BGMBridgeAudioSource = &GetObject().Add<AudioSource>();
  VoiceAudioSource = &GetObject().Add<AudioSource>();

  PlaySys = std::make_unique<SoundPlaySystem>(*this);
  VolumeSys = std::make_unique<SoundVolumeSystem>(*this);
  VolumeControlSys = std::make_unique<SoundVolumeControlSystem>(*this);
  BattleEffectPlaySys = std::make_unique<SoundBattleEffectPlaySystem>(*this);
  DialogueVoiceSys = std::make_unique<SoundDialogueVoiceSystem>(*this);
  GlobalPlaySys = std::make_unique<SoundGlobalPlaySystem>(*this);
  PartnerVoicePlaySys = std::make_unique<SoundPartnerVoicePlaySystem>(*this);
  SoundLevelUpPlaySys = std::make_unique<SoundLevelUpPlaySystem>(*this);

  SetAudioMixerDefault();
  IsDone = true;
}

void SoundManager::SetAudioMixerDefault() {
  MasterMixer = AudioMixer::Load("EtcFiles/MasterMixer");
  if (!MasterMixer) {
    CustomLog::ErrorStop("[SoundManager] MasterMixer not found in Resources/EtcFiles/MasterMixer");
    return;
  }
  EffectAudioSource->Group = MasterMixer->FindGroup("SFX");
  BGMAudioSource->Group = MasterMixer->FindGroup("BGM");
  BGMBridgeAudioSource->Group = MasterMixer->FindGroup("BGMBridge");
  VoiceAudioSource->Group = MasterMixer->FindGroup("Voice");
  VolumeControlSys->InitializeVolumes();
}

}  // namespace Tovalen

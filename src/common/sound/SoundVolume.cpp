#include "common/sound/SoundVolume.h"

#include "common/CustomLog.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/sound/SoundManager.h"
#include "engine/Number.h"

namespace Tovalen {
namespace {

float Clamped(float decibels) {
  return std::clamp(decibels, Silence, 0.0f);
}

PlayerPrefsSystem& Chosen() {
  return *SystemManager::GetInstance().PlayerPrefsSys;
}

}  // namespace

// --- Volumes ---

float SoundVolumeControlSystem::GetPermanentVolume(AudioMixerEnum group) const {
  return Clamped(Chosen().OnGetSoundVolume(group));
}

void SoundVolumeControlSystem::SetPermanentVolume(AudioMixerEnum group, float decibels) {
  SetMixerVolumeImmediate(group, decibels);
  Chosen().OnSetSoundVolume(group, Clamped(decibels));
  if (group == AudioMixerEnum::SFXVolume) SetMixerVolumeImmediate(AudioMixerEnum::VoiceVolume, decibels);
}

float SoundVolumeControlSystem::GetCurrentMixerVolume(AudioMixerEnum group) const {
  const auto volume = manager.MasterMixer ? manager.MasterMixer->GetFloat(NameOf(group)) : std::nullopt;
  return volume.value_or(GetPermanentVolume(group));
}

bool SoundVolumeControlSystem::HasMixer(AudioMixerEnum group, float decibels) const {
  if (manager.MasterMixer) return true;
  CustomLog::ErrorStop(
      FormatText("[SoundVolumeControl-Error] MasterMixer가 null: {0}, dB={1}", {NameOf(group), decibels}));
  return false;
}

void SoundVolumeControlSystem::SetMixerVolumeImmediate(AudioMixerEnum group, float decibels) {
  const float target = Clamped(decibels);
  if (!HasMixer(group, target)) return;
  fades[group].Kill();
  const std::string_view parameter = NameOf(group);
  manager.MasterMixer->SetFloat(parameter, target);
  const std::optional<float> actual = manager.MasterMixer->GetFloat(parameter);
  if (!actual) {
    CustomLog::ErrorStop(FormatText("[SoundVolumeControl-Error] SetFloat 후 GetFloat 실패: {0}, 파라미터명={1}",
                                    {NameOf(group), parameter}));
  } else if (std::abs(*actual - target) >= 0.1f) {
    CustomLog::ErrorStop(
        FormatText("[SoundVolumeControl-Error] AudioMixer 반영 실패: {0}, 목표={1}, 실제={2}, 차이={3}",
                   {NameOf(group), target, *actual, std::abs(*actual - target)}));
  }
}

void SoundVolumeControlSystem::SetMixerVolumeGradual(AudioMixerEnum group, float decibels, double seconds) {
  const float target = Clamped(decibels);
  if (!HasMixer(group, target)) return;
  fades[group].Kill();
  fades[group] =
      Tween::Value(manager.GetObject(), GetCurrentMixerVolume(group), target, seconds, [this, group](double volume) {
        manager.MasterMixer->SetFloat(NameOf(group), static_cast<float>(volume));
      }).OnRealTime();
  if (group == AudioMixerEnum::BGMBridgeVolume && target < -60) {
    fades[group].OnComplete({manager.BGMBridgeAudioSource, &AudioSource::Stop});
  }
}

float SoundVolumeControlSystem::ConvertSliderToDb(float slider) {
  return slider < 0 ? Silence : (std::min(slider, 1.0f) - 1) * -Silence;
}

float SoundVolumeControlSystem::ConvertDbToSlider(float decibels) {
  return decibels < Silence ? 0 : std::min(decibels, 0.0f) / -Silence + 1;
}

void SoundVolumeControlSystem::OnSetVolumeFromSlider(AudioMixerEnum group, float slider) {
  SetPermanentVolume(group, ConvertSliderToDb(slider));
}

float SoundVolumeControlSystem::OnSyncSliderValue(AudioMixerEnum group) const {
  return ConvertDbToSlider(GetPermanentVolume(group));
}

void SoundVolumeControlSystem::InitializeVolumes() {
  using enum AudioMixerEnum;
  for (const AudioMixerEnum group : {SFXVolume, BGMVolume, VoiceVolume}) {
    SetMixerVolumeImmediate(group, GetPermanentVolume(group));
  }
}

// --- Dialogues and advertisements ---

void SoundVolumeSystem::OnFirstStartSoundVolumeSet() {
  manager.VolumeControlSys->InitializeVolumes();
}

void SoundVolumeSystem::OnStartDialogueBackgroundVolumeDown() {
  if (std::exchange(isBackgroundOff, true)) return;
  SoundVolumeControlSystem& control = *manager.VolumeControlSys;
  for (const AudioMixerEnum group : {AudioMixerEnum::BGMVolume, AudioMixerEnum::SFXVolume}) {
    control.SetMixerVolumeGradual(group, control.GetPermanentVolume(group) - 40, 0.2);
  }
}

void SoundVolumeSystem::OnStopDialogueBackgroundVolumeDown() {
  if (!std::exchange(isBackgroundOff, false)) return;
  SoundVolumeControlSystem& control = *manager.VolumeControlSys;
  for (const AudioMixerEnum group : {AudioMixerEnum::BGMVolume, AudioMixerEnum::SFXVolume}) {
    control.SetMixerVolumeGradual(group, control.GetPermanentVolume(group), 0.2);
  }
}

void SoundVolumeSystem::OnAllStopSound() {
  for (AudioSource* source : manager.AllSources()) source->SetMute(true);
}

void SoundVolumeSystem::OnAllStopCancelSound() {
  for (AudioSource* source : manager.AllSources()) source->SetMute(false);
}

}  // namespace Tovalen

// How loud the game is: the volumes of the settings screen, fades, and the hush while somebody speaks.
#pragma once

#include "engine/data/NamedEnum.h"
#include "engine/loop/Tween.h"

namespace Tovalen {

class SoundManager;

// Each name is also that of the mixer's volume. Voices are as loud as the player wants all sounds but the music.
NAMED_ENUM(AudioMixerEnum, MasterVolume, BGMVolume, SFXVolume, BGMBridgeVolume, VoiceVolume)

constexpr float Silence = -80;  // in decibels

// Sets the volumes of the mixer's groups, in decibels from silence to 0. The player's own choice of a volume is
// the permanent one; it lies in the device's preferences.
class SoundVolumeControlSystem {
 public:
  explicit SoundVolumeControlSystem(SoundManager& manager) : manager(manager) {}

  float GetPermanentVolume(AudioMixerEnum group) const;
  void SetPermanentVolume(AudioMixerEnum group, float decibels);

  float GetCurrentMixerVolume(AudioMixerEnum group) const;
  void SetMixerVolumeImmediate(AudioMixerEnum group, float decibels);
  void SetMixerVolumeGradual(AudioMixerEnum group, float decibels, double seconds);

  // A slider goes from 0 to 1 and is even in decibels: its middle is -40 dB.
  static float ConvertSliderToDb(float slider);
  static float ConvertDbToSlider(float decibels);
  void OnSetVolumeFromSlider(AudioMixerEnum group, float slider);
  float OnSyncSliderValue(AudioMixerEnum group) const;

  void InitializeVolumes();

 private:
  bool HasMixer(AudioMixerEnum group, float decibels) const;

  SoundManager& manager;
  std::map<AudioMixerEnum, Tween> fades;  // a newer change of a group ends its fade
};

// Lowers music and effects during a dialogue, and silences everything around an advertisement.
class SoundVolumeSystem {
 public:
  explicit SoundVolumeSystem(SoundManager& manager) : manager(manager) {}

  void OnFirstStartSoundVolumeSet();

  void OnStartDialogueBackgroundVolumeDown();
  void OnStopDialogueBackgroundVolumeDown();

  void OnAllStopSound();
  void OnAllStopCancelSound();

 private:
  SoundManager& manager;
  bool isBackgroundOff = false;
};

}  // namespace Tovalen

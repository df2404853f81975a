// The way from what is played to the sound card. Only sources and the window know of it.
#pragma once

#include <mutex>

#include "engine/audio/Audio.h"

namespace Tovalen {

// One sounding of a clip, shared by the source that started it and the thread that mixes.
struct Voice {
  std::shared_ptr<AudioClip> Clip;
  std::shared_ptr<const AudioGroup> Group;
  float Pitch = 1;
  bool IsLoop = false;
  std::atomic<bool> IsPaused = false;
  std::atomic<bool> IsMute = false;
  std::atomic<bool> IsStopped = false;
  std::shared_ptr<const Recording> Heard;  // none without a card
  std::shared_ptr<const Recording> Next;  // once stopped, it goes on until this can be heard
  std::atomic<float> FadeSeconds = 0;  // of its begin, and of its end once it is stopped

  // The game's side: when it began, on real time, as if it had never been paused.
  double Begun = 0;
  double PausedSince = 0;

  // The mixing thread's side.
  double Position = 0;  // in the clip's frames
  float Presence = 1;  // from 0 to 1 while it fades in, and back
  std::optional<float> Gain;  // none before its first sample
};

// Adds up all that sounds. Changes of volume, pauses and stops are spread over a filled block, so that nothing clicks.
class VoiceMix {
 public:
  void Add(std::shared_ptr<Voice> voice);  // on any thread
  void Fill(std::span<float> leftAndRight);  // at AudioClip::SampleRate

 private:
  std::mutex adding;
  std::vector<std::shared_ptr<Voice>> added;
  std::vector<std::shared_ptr<Voice>> voices;
};

class AudioOutput {
 public:
  static void Allow();  // the game has a window and may be heard
  static void Close();
  static void SetPaused(bool paused);  // while the game stands still in the background

  // Once a frame. Without a card the game is silent; as soon as there is one again, its music goes on.
  static void KeepOpen();

  static void Play(const std::shared_ptr<Voice>& voice);
};

}  // namespace Tovalen

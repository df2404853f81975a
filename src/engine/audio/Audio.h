// Sounds as the game sees them: clips, the sources that play them, and the mixer that sets how loud each group is.
//
//   AudioSource& effects = object.Add<AudioSource>();
//   effects.Group = mixer->FindGroup("SFX");
//   effects.PlayOnce(Sounds::Get("Sound_Item_Open"));
//
// All times run on the real time of the frame clock, with or without a sound card; a card only lets them be heard.
#pragma once

#include <atomic>
#include <future>

#include "engine/scene/Component.h"

namespace Tovalen {

struct Voice;

// What a clip sounds like. It is filled from its begin on and may be heard meanwhile.
struct Recording {
  std::vector<int16_t> Samples;  // left and right in turn; its size is settled before the first frame is ready
  size_t LoopFrom = 0;  // the frame to which a loop goes back from its end
  std::atomic<size_t> Ready = 0;  // frames
  std::atomic<bool> IsWanted = true;  // false: whoever fills it may stop
};

// A sound that can be played. Its length is known at once; its samples are made when it is heard, and kept for a while.
class AudioClip {
 public:
  static constexpr int SampleRate = 32000;

  AudioClip(std::string name, double seconds, std::function<void(Recording&)> record);
  ~AudioClip();

  const std::string Name;
  const double Seconds;  // of a loop, once around

  // Its samples, which another thread begins to make unless they are there. Who may hear them holds on to them.
  std::shared_ptr<const Recording> Prepare();
  std::shared_ptr<const Recording> Make();  // waits until all of them are there

  // Lets go of the samples, unless somebody holds them. Returns whether they are gone.
  bool Forget();

 private:
  std::function<void(Recording&)> record;
  std::shared_ptr<Recording> recording;
  std::future<void> making;  // the last: its end waits for the other thread
};

// Sources that are made louder and softer together.
struct AudioGroup {
  std::string Name;
  std::string Parameter;  // the name under which the mixer sets its volume; may be empty
  float Decibels = 0;
  std::atomic<float> Gain = 1;  // the same as a factor, for the thread that mixes
  std::shared_ptr<const AudioGroup> Parent;
};

// The groups of a mixer, the first of which holds all others. Volumes go from -80 dB (silence) to 0 dB.
class AudioMixer {
 public:
  // Null when there is no such file under assets/.
  static std::unique_ptr<AudioMixer> Load(std::string_view name);

  std::shared_ptr<const AudioGroup> FindGroup(std::string_view name) const;  // or nullptr

  // False, and nothing changed, for a parameter that it doesn't have.
  bool SetFloat(std::string_view parameter, float decibels);
  std::optional<float> GetFloat(std::string_view parameter) const;

 private:
  AudioGroup* FindParameter(std::string_view parameter) const;
  std::vector<std::shared_ptr<AudioGroup>> groups;
};

// Plays one clip, which can be looped, paused and stopped, and any number of others once each over it. Clip, loop,
// pitch and group hold for what starts after they were set.
class AudioSource : public Component {
 public:
  ~AudioSource() override;

  std::shared_ptr<AudioClip> Clip;
  std::shared_ptr<const AudioGroup> Group;  // none: at full volume
  bool IsLoop = false;
  float Pitch = 1;  // 2: an octave higher and twice as fast

  void Play(double fadeSeconds = 0);  // the clip, from its start; fades in over the one that plays, which ends
  void Stop();  // all that plays
  void Pause();
  void Resume();

  // Over whatever plays. A missing clip is no sound.
  void PlayOnce(const std::shared_ptr<AudioClip>& clip) { PlayOnce(clip, Pitch); }
  void PlayOnce(const std::shared_ptr<AudioClip>& clip, float pitch);

  void SetMute(bool mute);  // all goes on, unheard
  bool IsMute() const { return isMute; }

  bool IsPlaying() const;  // paused: no

 private:
  std::shared_ptr<Voice> Start(const std::shared_ptr<AudioClip>& clip, bool loop, float pitch, double fadeSeconds = 0);

  std::vector<std::shared_ptr<Voice>> voices;  // all that may still sound
  std::shared_ptr<Voice> main;  // the one among them that plays the clip
  bool isMute = false;
};

}  // namespace Tovalen

#include "engine/audio/Audio.h"

#include "engine/Assets.h"
#include "engine/WordFile.h"
#include "engine/audio/AudioOutput.h"
#include "engine/loop/FrameTime.h"

namespace Tovalen {
namespace {

constexpr float Silence = -80;

bool HasEnded(const Voice& voice) {
  if (voice.IsStopped) return true;
  if (voice.IsLoop || voice.IsPaused) return false;
  return Time.Real >= voice.Begun + voice.Clip->Seconds / voice.Pitch;
}

}  // namespace

// --- Clip ---

AudioClip::AudioClip(std::string name, double seconds, std::function<void(Recording&)> record)
    : Name(std::move(name)), Seconds(seconds), record(std::move(record)) {}

AudioClip::~AudioClip() {
  if (recording) recording->IsWanted = false;
}

std::shared_ptr<const Recording> AudioClip::Prepare() {
  if (recording) return recording;
  recording = std::make_shared<Recording>();
  making = std::async(std::launch::async, [this, to = recording]() mutable {
    record(*to);
    to = nullptr;  // the future keeps this function
  });
  return recording;
}

std::shared_ptr<const Recording> AudioClip::Make() {
  Prepare();
  making.wait();
  return recording;
}

bool AudioClip::Forget() {
  if (recording.use_count() == 1) recording.reset();
  return !recording;
}

// --- Mixer ---

std::unique_ptr<AudioMixer> AudioMixer::Load(std::string_view name) {
  const WordFile file(AssetPath(std::string(name) + ".txt"));
  if (!file.Faults.empty()) return nullptr;

  auto mixer = std::make_unique<AudioMixer>();
  for (const WordLine& line : file.Lines()) {
    auto group = std::make_shared<AudioGroup>();
    group->Name = line.Words[0];
    if (line.Words.size() > 1) group->Parameter = line.Words[1];
    if (!mixer->groups.empty()) group->Parent = mixer->groups.front();
    mixer->groups.push_back(std::move(group));
  }
  return mixer;
}

std::shared_ptr<const AudioGroup> AudioMixer::FindGroup(std::string_view name) const {
  const auto found = std::find_if(groups.begin(), groups.end(), [&](const auto& group) { return group->Name == name; });
  return found == groups.end() ? nullptr : *found;
}

AudioGroup* AudioMixer::FindParameter(std::string_view parameter) const {
  if (parameter.empty()) return nullptr;
  const auto found =
      std::find_if(groups.begin(), groups.end(), [&](const auto& group) { return group->Parameter == parameter; });
  return found == groups.end() ? nullptr : found->get();
}

bool AudioMixer::SetFloat(std::string_view parameter, float decibels) {
  AudioGroup* group = FindParameter(parameter);
  if (!group) return false;
  group->Decibels = std::clamp(decibels, Silence, 0.0f);
  group->Gain = group->Decibels <= Silence ? 0 : std::pow(10.0f, group->Decibels / 20);
  return true;
}

std::optional<float> AudioMixer::GetFloat(std::string_view parameter) const {
  const AudioGroup* group = FindParameter(parameter);
  if (!group) return std::nullopt;
  return group->Decibels;
}

// --- Source ---

AudioSource::~AudioSource() {
  Stop();
}

std::shared_ptr<Voice> AudioSource::Start(const std::shared_ptr<AudioClip>& clip, bool loop, float pitch,
                                          double fadeSeconds) {
  std::erase_if(voices, [](const auto& voice) { return HasEnded(*voice); });
  auto voice = std::make_shared<Voice>();
  voice->Clip = clip;
  voice->Group = Group;
  voice->Pitch = pitch;
  voice->IsLoop = loop;
  voice->FadeSeconds = static_cast<float>(fadeSeconds);
  if (fadeSeconds > 0) voice->Presence = 0;
  voice->IsMute = isMute;
  voice->Begun = Time.Real;
  voices.push_back(voice);
  AudioOutput::Play(voice);
  return voice;
}

void AudioSource::Play(double fadeSeconds) {
  const std::shared_ptr<Voice> last = std::move(main);
  main = Clip ? Start(Clip, IsLoop, Pitch, fadeSeconds) : nullptr;
  if (!last) return;
  last->FadeSeconds = static_cast<float>(fadeSeconds);
  if (fadeSeconds > 0 && main) last->Next = main->Heard;
  last->IsStopped = true;
  std::erase(voices, last);  // and its samples with it, once it has faded out
}

void AudioSource::PlayOnce(const std::shared_ptr<AudioClip>& clip, float pitch) {
  if (clip) Start(clip, false, pitch);
}

void AudioSource::Stop() {
  for (const auto& voice : voices) voice->IsStopped = true;
  voices.clear();
  main = nullptr;
}

void AudioSource::Pause() {
  for (const auto& voice : voices) {
    if (voice->IsPaused || HasEnded(*voice)) continue;
    voice->IsPaused = true;
    voice->PausedSince = Time.Real;
  }
}

void AudioSource::Resume() {
  for (const auto& voice : voices) {
    if (!voice->IsPaused) continue;
    voice->IsPaused = false;
    voice->Begun += Time.Real - voice->PausedSince;
  }
}

void AudioSource::SetMute(bool mute) {
  isMute = mute;
  for (const auto& voice : voices) voice->IsMute = mute;
}

bool AudioSource::IsPlaying() const {
  return std::any_of(voices.begin(), voices.end(),
                     [](const auto& voice) { return !voice->IsPaused && !HasEnded(*voice); });
}

}  // namespace Tovalen

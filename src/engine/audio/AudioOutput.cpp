#include "engine/audio/AudioOutput.h"

#include <SDL.h>
#include <dlfcn.h>

#include <future>
#include <list>
#include <numbers>

#include "engine/Log.h"
#include "engine/loop/FrameTime.h"

namespace Tovalen {
namespace {

// Frames of two samples; 32 ms.
constexpr int BlockFrames = 1024;

// Of what was heard last so much stays in memory, at 128 kB each; the rest is made anew when it is heard again.
constexpr double KeptSeconds = 120;

constexpr double SearchSeconds = 5;  // from one search for a missing card to the next

bool isAllowed = false;
SDL_AudioDeviceID card = 0;  // 0: none
std::future<SDL_AudioDeviceID> search;
double nextSearch = 0;
std::optional<VoiceMix> mix;  // of this card
std::vector<std::weak_ptr<Voice>> loops;  // heard or not
std::list<std::shared_ptr<AudioClip>> lastHeard;

// Leaves quiet sounds as they are and bends the peaks of many at once, which would crackle if they were cut.
float Limit(float sample) {
  constexpr float Knee = 0.7f;
  const float size = std::abs(sample);
  if (size <= Knee) return sample;
  return std::copysign(Knee + (1 - Knee) * std::tanh((size - Knee) / (1 - Knee)), sample);
}

float GainOf(const Voice& voice) {
  float gain = 1;
  for (const AudioGroup* group = voice.Group.get(); group; group = group->Parent.get()) gain *= group->Gain;
  return gain;
}

bool IsLeaving(const Voice& voice) {
  return voice.IsStopped && (!voice.Next || voice.Next->Ready > 0);
}

// Fades in, and out once it is stopped; two that cross are together as loud as each alone.
float FadeFor(Voice& voice, size_t frames) {
  const float goal = IsLeaving(voice) ? 0 : 1;
  const float fade = voice.FadeSeconds * AudioClip::SampleRate;
  const float step = fade > 0 ? static_cast<float>(frames) / fade : 1;
  voice.Presence = std::clamp(goal, voice.Presence - step, voice.Presence + step);
  return std::sin(voice.Presence * std::numbers::pi_v<float> / 2);
}

// False when it has ended.
bool MixIn(Voice& voice, std::span<float> out) {
  const Recording& heard = *voice.Heard;
  const size_t ready = heard.Ready;
  if (ready == 0) return !voice.IsStopped;
  const size_t length = heard.Samples.size() / 2;

  const bool isPaused = voice.IsPaused;
  const float fade = isPaused ? 0 : FadeFor(voice, out.size() / 2);
  const bool isOver = voice.IsStopped && (isPaused || fade == 0);
  const float wanted = isPaused || voice.IsMute ? 0 : fade * GainOf(voice);
  float gain = voice.Gain.value_or(wanted);
  if (isPaused && gain == 0) return !isOver;

  const float change = (wanted - gain) / static_cast<float>(out.size() / 2);
  const int16_t* from = heard.Samples.data();
  for (size_t i = 0; i < out.size(); i += 2) {
    size_t at = static_cast<size_t>(voice.Position);
    if (at >= length) {
      if (!voice.IsLoop) return false;
      voice.Position -= static_cast<double>(length - heard.LoopFrom);
      at = static_cast<size_t>(voice.Position);
    }
    const size_t next = at + 1 < length ? at + 1 : voice.IsLoop ? heard.LoopFrom : at;
    if (next >= ready) break;  // it is being made, and waits
    const float part = static_cast<float>(voice.Position - static_cast<double>(at));
    const float scale = gain / 32768;
    out[i] += scale * (from[2 * at] + part * (from[2 * next] - from[2 * at]));
    out[i + 1] += scale * (from[2 * at + 1] + part * (from[2 * next + 1] - from[2 * at + 1]));
    gain += change;
    voice.Position += voice.Pitch;
  }
  voice.Gain = wanted;
  return !isOver;
}

void FillBlock(void*, Uint8* stream, int bytes) {
  mix->Fill({reinterpret_cast<float*>(stream), static_cast<size_t>(bytes) / sizeof(float)});
}

void TellNobody(const char*, int, const char*, int, const char*, ...) {}

// One of the libraries that SDL opens prints ten lines for each search in vain.
void HushLibrary() {
  void* library = dlopen("libasound.so.2", RTLD_NOW | RTLD_NOLOAD);
  void* set = library ? dlsym(library, "snd_lib_error_set_handler") : nullptr;
  if (set) reinterpret_cast<int (*)(decltype(&TellNobody))>(set)(&TellNobody);
}

// On a thread of its own, since a sound system may take longer than a frame to answer. It is asked from the ground up: one that
// was started anew isn't found otherwise. Once one had a card it is always the same, for another could take that away from it.
SDL_AudioDeviceID FindCard() {
  static std::string system;
  static bool hasSearched = false;
  const bool isFirst = !std::exchange(hasSearched, true);
  const SDL_AudioSpec wanted{.freq = AudioClip::SampleRate,
                             .format = AUDIO_F32SYS,
                             .channels = 2,
                             .samples = BlockFrames,
                             .callback = &FillBlock};
  SDL_AudioDeviceID found = 0;
  SDL_AudioQuit();
  if (SDL_AudioInit(system.empty() ? nullptr : system.c_str()) == 0) {
    HushLibrary();
    found = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (found) system = SDL_GetCurrentAudioDriver();
  }
  if (isFirst && !found) Log::Warning("No sound: " + std::string(SDL_GetError()));
  return found;
}

void KeepLastHeard(const std::shared_ptr<AudioClip>& clip) {
  lastHeard.remove(clip);
  lastHeard.push_front(clip);
  double seconds = 0;
  lastHeard.remove_if([&](const auto& known) {
    seconds += known->Seconds;
    return seconds > KeptSeconds && known->Forget();
  });
}

void Hear(const std::shared_ptr<Voice>& voice) {
  voice->Heard = voice->Clip->Prepare();
  mix->Add(voice);
  KeepLastHeard(voice->Clip);
}

}  // namespace

void VoiceMix::Add(std::shared_ptr<Voice> voice) {
  const std::lock_guard lock(adding);
  added.push_back(std::move(voice));
}

void VoiceMix::Fill(std::span<float> leftAndRight) {
  {
    const std::lock_guard lock(adding);
    std::move(added.begin(), added.end(), std::back_inserter(voices));
    added.clear();
  }
  std::fill(leftAndRight.begin(), leftAndRight.end(), 0.0f);
  std::erase_if(voices, [&](const auto& voice) { return !MixIn(*voice, leftAndRight); });
  for (float& sample : leftAndRight) sample = Limit(sample);
}

void AudioOutput::Allow() {
  isAllowed = true;
}

void AudioOutput::KeepOpen() {
  if (!isAllowed || (card && SDL_GetAudioDeviceStatus(card) != SDL_AUDIO_STOPPED)) return;
  if (!search.valid()) {
    if (Time.Real < nextSearch) return;
    nextSearch = Time.Real + SearchSeconds;
    card = 0;
    search = std::async(std::launch::async, &FindCard);
  }
  if (search.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
  card = search.get();
  if (!card) return;
  mix.emplace();
  for (const auto& loop : loops) {
    if (const auto voice = loop.lock()) Hear(voice);
  }
  SDL_PauseAudioDevice(card, 0);
}

void AudioOutput::SetPaused(bool paused) {
  if (card) SDL_PauseAudioDevice(card, paused);
}

void AudioOutput::Close() {
  if (search.valid()) card = search.get();
  if (card) SDL_CloseAudioDevice(card);
  card = 0;
  isAllowed = false;
  lastHeard.clear();
}

void AudioOutput::Play(const std::shared_ptr<Voice>& voice) {
  if (!isAllowed) return;
  if (voice->IsLoop) {
    std::erase_if(loops, [](const auto& loop) { return loop.expired(); });
    loops.push_back(voice);
  }
  if (card) Hear(voice);
}

}  // namespace Tovalen

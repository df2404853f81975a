#include "engine/audio/AudioOutput.h"

#include <SDL_mixer.h>

#include "engine/Log.h"

namespace Tovalen {
namespace {

// Frames of two samples; 32 ms.
constexpr int BlockFrames = 1024;

enum class Card { NotAllowed, NotOpened, Open, Missing };
Card card = Card::NotAllowed;
VoiceMix mix;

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

// False when it has ended.
bool MixIn(Voice& voice, std::span<float> out) {
  const bool isStopped = voice.IsStopped;
  const AudioClip::Samples* samples = voice.Clip->TryGetSamples();
  if (!samples) return !isStopped;
  const size_t length = samples->size() / 2;
  if (length == 0) return false;

  const bool isPaused = voice.IsPaused;
  const float wanted = isStopped || isPaused || voice.IsMute ? 0 : GainOf(voice);
  float gain = voice.Gain.value_or(wanted);
  if (isPaused && gain == 0) return !isStopped;

  const float change = (wanted - gain) / static_cast<float>(out.size() / 2);
  const int16_t* from = samples->data();
  for (size_t i = 0; i < out.size(); i += 2) {
    size_t at = static_cast<size_t>(voice.Position);
    if (at >= length) {
      if (!voice.IsLoop) return false;
      voice.Position -= static_cast<double>(length);
      at = static_cast<size_t>(voice.Position);
    }
    const size_t next = at + 1 < length ? at + 1 : voice.IsLoop ? 0 : at;
    const float part = static_cast<float>(voice.Position - static_cast<double>(at));
    const float scale = gain / 32768;
    out[i] += scale * (from[2 * at] + part * (from[2 * next] - from[2 * at]));
    out[i + 1] += scale * (from[2 * at + 1] + part * (from[2 * next + 1] - from[2 * at + 1]));
    gain += change;
    voice.Position += voice.Pitch;
  }
  voice.Gain = wanted;
  return !isStopped;
}

void FillBlock(void*, Uint8* stream, int bytes) {
  mix.Fill({reinterpret_cast<float*>(stream), static_cast<size_t>(bytes) / sizeof(float)});
}

// The library's own channels know 128 volumes, too few for decibels, and no pitch: it opens the card, we mix.
Card OpenCard() {
  if (Mix_OpenAudioDevice(AudioClip::SampleRate, AUDIO_F32SYS, 2, BlockFrames, nullptr, 0) != 0) {
    Log::Warning("No sound: " + std::string(Mix_GetError()));
    return Card::Missing;
  }
  Mix_HookMusic(FillBlock, nullptr);
  return Card::Open;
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
  if (card == Card::NotAllowed) card = Card::NotOpened;
}

void AudioOutput::Close() {
  if (card == Card::Open) Mix_CloseAudio();
  card = Card::NotAllowed;
}

void AudioOutput::Play(const std::shared_ptr<Voice>& voice) {
  if (card == Card::NotOpened) card = OpenCard();
  if (card != Card::Open) return;
  voice->Clip->Prepare();
  mix.Add(voice);
}

}  // namespace Tovalen

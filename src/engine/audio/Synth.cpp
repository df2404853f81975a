#include "engine/audio/Synth.h"

#include <numbers>

namespace Tovalen {
namespace {

constexpr double Rate = AudioClip::SampleRate;
constexpr float Inaudible = 0.001f;
constexpr size_t WaveLength = 1024;
using WaveTable = std::array<float, WaveLength + 1>;  // the last is the first again

double Frequency(double pitch) {
  return 440 * std::exp2((pitch - 69) / 12);
}

const WaveTable& Sine() {
  static const WaveTable sine = [] {
    WaveTable table;
    for (size_t i = 0; i <= WaveLength; ++i) {
      table[i] = static_cast<float>(std::sin(2 * std::numbers::pi * static_cast<double>(i) / WaveLength));
    }
    return table;
  }();
  return sine;
}

float Overtone(Wave form, int number) {
  const float n = static_cast<float>(number);
  if (form == Wave::Saw) return 0.6f / n;
  if (number % 2 == 0) return 0;
  if (form == Wave::Square) return 0.8f / n;
  return number % 4 == 1 ? 1 / (n * n) : -1 / (n * n);
}

// One swing of the wave, built from its overtones, so that none lies where it would hurt.
WaveTable MakeWave(Wave form, double frequency, double bright) {
  WaveTable table{};
  const WaveTable& sine = Sine();
  const int count = form == Wave::Sine ? 1 : static_cast<int>(std::min(2 * bright, 0.45 * Rate) / frequency);
  for (int n = 1; n <= std::max(count, 1); ++n) {
    const double above = n * frequency / bright;
    const float part = n == 1 ? 1 : Overtone(form, n) / static_cast<float>(1 + above * above * above * above);
    if (part == 0) continue;
    for (size_t i = 0; i <= WaveLength; ++i) table[i] += part * sine[i * static_cast<size_t>(n) % WaveLength];
  }
  return table;
}

float Read(const WaveTable& table, double phase) {
  const double at = (phase - std::floor(phase)) * WaveLength;
  const size_t index = static_cast<size_t>(at);
  const float part = static_cast<float>(at - static_cast<double>(index));
  return table[index] + part * (table[index + 1] - table[index]);
}

// How loud a note is from one sample to the next.
class Envelope {
 public:
  explicit Envelope(const Note& note)
      : rise(1 / std::max(1.0, note.Played.Attack * Rate)),
        fall(std::exp(-1 / (note.Played.Fade * Rate))),
        release(std::exp(-1 / (note.Played.Release * Rate))),
        hold(note.Played.Hold),
        end(static_cast<int64_t>(note.Length * Rate)) {}

  float Next() {
    if (hold > 0 && at >= end) {
      level *= release;
    } else if (isRising) {
      level = std::min(level + rise, 1.0);
      isRising = level < 1;
    } else {
      level = hold + (level - hold) * fall;
    }
    ++at;
    return static_cast<float>(level);
  }

 private:
  double rise, fall, release, hold;
  int64_t end;
  int64_t at = 0;
  double level = 0;
  bool isRising = true;
};

// Noise with its greatest part around one frequency.
class NoiseBand {
 public:
  float Next(double frequency) {
    seed = seed * 1664525 + 1013904223;
    const float white = static_cast<float>(static_cast<int32_t>(seed)) * 0x1p-31f;
    const float turn = 2 * std::sin(static_cast<float>(std::numbers::pi * std::min(frequency, Rate / 6) / Rate));
    low += turn * band;
    band += turn * (white - low - 0.9f * band);
    return band;
  }

 private:
  uint32_t seed = 22222;
  float low = 0, band = 0;
};

// Left and right, from -1 to 1 and beyond.
struct Stereo {
  explicit Stereo(size_t length) : Left(length), Right(length) {}
  std::vector<float> Left, Right;
};

// The echoes of a small room: combs that repeat ever softer, then passes that blur the repeats.
class Room {
 public:
  explicit Room(size_t spread) {
    const std::array<size_t, 4> combLengths{810, 862, 927, 984};
    for (size_t i = 0; i < combs.size(); ++i) combs[i].Line.resize(combLengths[i] + spread);
    passes[0].resize(403 + spread);
    passes[1].resize(320 + spread);
  }

  float Next(float in) {
    float out = 0;
    for (Comb& comb : combs) {
      float& slot = comb.Line[comb.At];
      out += slot;
      comb.Dull += 0.55f * (slot - comb.Dull);
      slot = in + 0.8f * comb.Dull;
      if (++comb.At == comb.Line.size()) comb.At = 0;
    }
    for (size_t i = 0; i < passes.size(); ++i) {
      float& slot = passes[i][passAt[i]];
      const float late = slot;
      slot = out + 0.5f * late;
      out = late - 0.5f * slot;
      if (++passAt[i] == passes[i].size()) passAt[i] = 0;
    }
    return 0.25f * out;
  }

 private:
  struct Comb {
    std::vector<float> Line;
    size_t At = 0;
    float Dull = 0;
  };
  std::array<Comb, 4> combs;
  std::array<std::vector<float>, 2> passes;
  std::array<size_t, 2> passAt{};
};

class Renderer {
 public:
  explicit Renderer(const Score& score)
      : score(score), length(static_cast<size_t>(std::llround(score.Seconds * Rate))), dry(length), inRoom(length) {}

  AudioClip::Samples Run() {
    if (length == 0) return {};
    for (const Note& note : score.Notes) Add(note);
    AddRoom(dry.Left, inRoom.Left, 0);
    AddRoom(dry.Right, inRoom.Right, 17);
    if (!score.IsLoop) FadeOut();
    return Finish(FactorForLoudness());
  }

 private:
  const WaveTable& WaveOf(const Note& note) {
    const double highest = std::max(note.Pitch, note.PitchAtEnd);
    const auto [found, isNew] = waves.try_emplace({note.Played.Form, highest, note.Played.Bright});
    if (isNew) found->second = MakeWave(note.Played.Form, Frequency(highest), note.Played.Bright);
    return found->second;
  }

  void Add(const Note& note) {
    constexpr size_t Block = 32;  // samples with one pitch
    const Instrument& played = note.Played;
    const bool isNoise = played.Form == Wave::Noise;
    const WaveTable& wave = WaveOf(note);
    const double apart = std::exp2(played.Wide / 2400);
    const size_t count = static_cast<size_t>(SoundingSeconds(note) * Rate);
    const size_t slide = std::max<size_t>(1, static_cast<size_t>(note.Length * Rate));
    Envelope envelope(note);
    NoiseBand noise;
    double left = 0, right = played.Wide > 0 ? 0.25 : 0;
    double frequency = 0;

    size_t at = static_cast<size_t>(std::llround(note.Begin * Rate));
    for (size_t i = 0; i < count; ++i, ++at) {
      if (at >= length) {
        if (!score.IsLoop) break;
        at %= length;
      }
      if (i % Block == 0) {
        const double gone = std::min(1.0, static_cast<double>(i) / static_cast<double>(slide));
        const double sway = played.Vibrato / 100 * std::min(1.0, static_cast<double>(i) / Rate) *
                            std::sin(2 * std::numbers::pi * 5 * static_cast<double>(i) / Rate);
        frequency = Frequency(note.Pitch + (note.PitchAtEnd - note.Pitch) * gone + sway);
      }

      const float level = envelope.Next();
      const float volume = level * note.Volume;
      float toLeft, toRight;
      if (isNoise) {
        toLeft = toRight = volume * noise.Next(frequency);
      } else {
        // A string that dies away loses its overtones first.
        const float overtones = played.Hold > 0 ? 1 : level;
        const auto tone = [&](double phase) {
          const float pure = Read(Sine(), phase);
          return overtones == 0 ? pure : pure + overtones * (Read(wave, phase) - pure);
        };
        toLeft = volume * tone(left);
        toRight = played.Wide > 0 ? volume * tone(right) : toLeft;
        left += frequency * apart / Rate;
        right += frequency / apart / Rate;
      }
      dry.Left[at] += toLeft;
      dry.Right[at] += toRight;
      inRoom.Left[at] += played.Room * toLeft;
      inRoom.Right[at] += played.Room * toRight;
    }
  }

  void AddRoom(std::vector<float>& to, const std::vector<float>& from, size_t spread) {
    Room room(spread);
    // The room of a loop is already full of its end when it begins.
    const size_t before = score.IsLoop ? std::min(length, static_cast<size_t>(2 * Rate)) : 0;
    for (size_t i = length - before; i < length; ++i) room.Next(from[i]);
    for (size_t i = 0; i < length; ++i) to[i] += room.Next(from[i]);
  }

  void FadeOut() {
    const size_t fade = std::min(length, static_cast<size_t>(0.03 * Rate));
    for (size_t i = 0; i < fade; ++i) {
      const float part = static_cast<float>(i) / static_cast<float>(fade);
      dry.Left[length - 1 - i] *= part;
      dry.Right[length - 1 - i] *= part;
    }
  }

  float FactorForLoudness() const {
    constexpr float HighestPeak = 0.9f;
    const size_t window = static_cast<size_t>(Rate / 10);
    float peak = 0, loudest = 0;
    for (size_t from = 0; from < length; from += window) {
      float power = 0;
      for (size_t i = from; i < std::min(length, from + window); ++i) {
        power += dry.Left[i] * dry.Left[i] + dry.Right[i] * dry.Right[i];
        peak = std::max({peak, std::abs(dry.Left[i]), std::abs(dry.Right[i])});
      }
      loudest = std::max(loudest, power / static_cast<float>(2 * window));
    }
    if (peak == 0) return 0;
    return std::min(std::pow(10.0f, score.Loudness / 20) / std::sqrt(loudest), HighestPeak / peak);
  }

  AudioClip::Samples Finish(float factor) const {
    AudioClip::Samples samples(2 * length);
    for (size_t i = 0; i < length; ++i) {
      samples[2 * i] = static_cast<int16_t>(std::lround(32767 * factor * dry.Left[i]));
      samples[2 * i + 1] = static_cast<int16_t>(std::lround(32767 * factor * dry.Right[i]));
    }
    return samples;
  }

  const Score& score;
  size_t length;
  Stereo dry, inRoom;
  std::map<std::tuple<Wave, double, float>, WaveTable> waves;
};

}  // namespace

double SoundingSeconds(const Note& note) {
  const Instrument& played = note.Played;
  const double quiet = -std::log(Inaudible);
  if (played.Hold > 0) return note.Length + quiet * played.Release;
  return played.Attack + quiet * played.Fade;
}

AudioClip::Samples Render(const Score& score) {
  return Renderer(score).Run();
}

}  // namespace Tovalen

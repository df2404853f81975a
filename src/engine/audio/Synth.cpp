#include "engine/audio/Synth.h"

#include <numbers>

#include "engine/audio/Sampler.h"

namespace Tovalen {
namespace {

constexpr double Rate = AudioClip::SampleRate;
constexpr float Inaudible = 0.002f;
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

// Where a swing stands; a whole one is 2^32.
using Phase = uint32_t;

float Read(const WaveTable& table, Phase phase) {
  constexpr int FractionBits = 22;
  const size_t index = phase >> FractionBits;
  const float part = static_cast<float>(phase & ((1u << FractionBits) - 1)) / (1u << FractionBits);
  return table[index] + part * (table[index + 1] - table[index]);
}

double PitchAfter(const Note& note, double seconds) {
  const double glided = note.Length > 0 ? std::min(1.0, seconds / note.Length) : 1;
  const double sway = std::min(1.0, seconds) * std::sin(2 * std::numbers::pi * 5 * seconds);
  return note.Pitch + glided * (note.PitchAtEnd - note.Pitch) + note.Played.Vibrato / 100 * sway;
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

// Noise with its greatest part around one frequency, as loud there as anywhere.
class NoiseBand {
 public:
  void SetFrequency(double frequency) {
    turn = static_cast<float>(2 * std::sin(std::numbers::pi * std::min(frequency, Rate / 6) / Rate));
    gain = 1 / std::sqrt(turn);
  }

  float Next() {
    seed = seed * 1664525 + 1013904223;
    const float white = static_cast<float>(static_cast<int32_t>(seed)) * 0x1p-31f;
    low += turn * band;
    band += turn * (white - low - 0.9f * band);
    return gain * band;
  }

 private:
  uint32_t seed = 22222;
  float turn = 0, gain = 0, low = 0, band = 0;
};

// A tone, a little higher on the left than on the right when it is wide.
class Swing {
 public:
  Swing(const Instrument& played, const WaveTable& wave)
      : wave(wave), apart(std::exp2(played.Wide / 2400)), diesAway(played.Hold == 0 && played.Form != Wave::Sine) {
    if (played.Wide > 0) right = 1u << 30;
  }

  void SetFrequency(double frequency) {
    const double step = frequency / Rate * 0x1p32;
    leftStep = static_cast<Phase>(step * apart);
    rightStep = static_cast<Phase>(step / apart);
  }

  float NextLeft(float level) { return Next(left, leftStep, level); }
  float NextRight(float level) { return Next(right, rightStep, level); }

 private:
  // What dies away loses its overtones first, as a string does.
  float Next(Phase& phase, Phase step, float level) {
    phase += step;
    const float full = Read(wave, phase);
    if (!diesAway) return full;
    const float pure = Read(sine, phase);
    return pure + level * (full - pure);
  }

  const WaveTable& wave;
  const WaveTable& sine = Sine();
  double apart;
  bool diesAway;
  Phase left = 0, right = 0;
  Phase leftStep = 0, rightStep = 0;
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

// Hears what lies above 1.5 kHz 4 dB louder than the rest.
struct Ear {
  float PowerOf(float sample) {
    Low += 0.25f * (sample - Low);
    const float heard = Low + 1.585f * (sample - Low);
    return heard * heard;
  }
  float Low = 0;
};

int16_t ToSample(float value) {
  return static_cast<int16_t>(std::lround(32767 * std::clamp(value, -1.0f, 1.0f)));
}

class Renderer {
 public:
  explicit Renderer(const Score& score)
      : score(score), length(static_cast<size_t>(std::llround(score.Seconds * Rate))), dry(length), inRoom(length) {}

  void Run(Recording& to) {
    std::vector<Note> sampled;
    for (const Note& note : score.Notes) {
      if (note.Played.Form == Wave::Sampled) {
        sampled.push_back(note);
      } else {
        Add(note);
      }
    }
    AddRoom(dry.Left, inRoom.Left, 0);
    AddRoom(dry.Right, inRoom.Right, 17);
    if (!sampled.empty()) AddSampled(sampled);
    FadeOut();
    Finish(FactorForLoudness(), to);
  }

 private:
  const WaveTable& WaveOf(const Note& note) {
    const double highest = std::max(note.Pitch, note.PitchAtEnd);
    const auto [found, isNew] = waves.try_emplace({note.Played.Form, highest, note.Played.Bright});
    if (isNew) found->second = MakeWave(note.Played.Form, Frequency(highest), note.Played.Bright);
    return found->second;
  }

  void Add(const Note& note) {
    const Instrument& played = note.Played;
    const size_t count = static_cast<size_t>(SoundingSeconds(note) * Rate);
    Envelope envelope(note);
    NoiseBand noise;
    Swing swing(played, WaveOf(note));

    size_t at = static_cast<size_t>(std::llround(note.Begin * Rate));
    for (size_t done = 0; done < count && at < length;) {
      const double frequency = Frequency(PitchAfter(note, static_cast<double>(done) / Rate));
      noise.SetFrequency(frequency);
      swing.SetFrequency(frequency);

      constexpr size_t SamplesOfOnePitch = 64;
      const size_t end = at + std::min({SamplesOfOnePitch, count - done, length - at});
      done += end - at;
      for (; at < end; ++at) {
        const float level = envelope.Next();
        const float volume = level * note.Volume;
        float left, right;
        if (played.Form == Wave::Noise) {
          left = right = volume * noise.Next();
        } else {
          left = volume * swing.NextLeft(level);
          right = played.Wide > 0 ? volume * swing.NextRight(level) : left;
        }
        dry.Left[at] += left;
        dry.Right[at] += right;
        inRoom.Left[at] += played.Room * left;
        inRoom.Right[at] += played.Room * right;
      }
    }
  }

  static void AddRoom(std::vector<float>& to, const std::vector<float>& from, size_t spread) {
    Room room(spread);
    for (size_t i = 0; i < to.size(); ++i) to[i] += room.Next(from[i]);
  }

  void AddSampled(const std::vector<Note>& notes) {
    size_t at = 0;
    PlaySampled(notes, length, [&](std::span<const float> left, std::span<const float> right) {
      for (size_t i = 0; i < left.size(); ++i, ++at) {
        dry.Left[at] += left[i];
        dry.Right[at] += right[i];
      }
      return true;
    });
  }

  void FadeOut() {
    const size_t fade = std::min(length, static_cast<size_t>(0.08 * Rate));
    for (size_t i = 0; i < fade; ++i) {
      const float part = static_cast<float>(i) / static_cast<float>(fade);
      dry.Left[length - 1 - i] *= part;
      dry.Right[length - 1 - i] *= part;
    }
  }

  float FactorForLoudness() const {
    constexpr float HighestPeak = 0.9f;
    const size_t window = static_cast<size_t>(Rate / 10);
    Ear left, right;
    float peak = 0, loudest = 0;
    for (size_t from = 0; from < length; from += window) {
      float power = 0;
      for (size_t i = from; i < std::min(length, from + window); ++i) {
        power += left.PowerOf(dry.Left[i]) + right.PowerOf(dry.Right[i]);
        peak = std::max({peak, std::abs(dry.Left[i]), std::abs(dry.Right[i])});
      }
      loudest = std::max(loudest, power / static_cast<float>(2 * window));
    }
    if (peak == 0) return 0;
    return std::min(std::pow(10.0f, score.Loudness / 20) / std::sqrt(loudest), HighestPeak / peak);
  }

  void Finish(float factor, Recording& to) const {
    to.Samples.resize(2 * length);
    for (size_t i = 0; i < length; ++i) {
      to.Samples[2 * i] = ToSample(factor * dry.Left[i]);
      to.Samples[2 * i + 1] = ToSample(factor * dry.Right[i]);
    }
    to.Ready = length;
  }

  const Score& score;
  size_t length;
  Stereo dry, inRoom;
  std::map<std::tuple<Wave, double, float>, WaveTable> waves;
};

}  // namespace

double SoundingSeconds(const Note& note) {
  const Instrument& played = note.Played;
  if (played.Form == Wave::Sampled) return note.Length + played.Ring;
  const double quiet = -std::log(Inaudible);
  if (played.Hold > 0) return note.Length + quiet * played.Release;
  return played.Attack + quiet * played.Fade;
}

void RenderOnce(const Score& score, Recording& to) {
  Renderer(score).Run(to);
}

void RenderLoop(const Score& score, Recording& to) {
  // The begin is played once more after the end, with all that still rings, and the loop goes back behind it.
  constexpr double AgainSeconds = 4;
  constexpr size_t SeamFrames = 1600;
  const size_t again = static_cast<size_t>(std::min(AgainSeconds, score.Seconds) * Rate);
  const size_t length = static_cast<size_t>(std::llround(score.Seconds * Rate)) + again;
  std::vector<Note> notes = score.Notes;
  for (const Note& note : score.Notes) {
    if (note.Begin >= AgainSeconds) continue;
    notes.push_back(note);
    notes.back().Begin += score.Seconds;
  }

  to.LoopFrom = again;
  to.Samples.resize(2 * length);
  const float factor = std::pow(10.0f, score.Loudness / 20);
  size_t at = 0;
  PlaySampled(notes, length, [&](std::span<const float> left, std::span<const float> right) {
    for (size_t i = 0; i < left.size(); ++i, ++at) {
      to.Samples[2 * at] = ToSample(factor * left[i]);
      to.Samples[2 * at + 1] = ToSample(factor * right[i]);
    }
    // Echoes sway, so the two begins differ by a hair: the last moment goes over into the first one's.
    if (at == length) {
      for (size_t i = 2 * (length - SeamFrames); i < 2 * length; ++i) {
        const float part = static_cast<float>(i - 2 * (length - SeamFrames)) / (2 * SeamFrames);
        const float first = to.Samples[i - 2 * (length - again)];
        to.Samples[i] = static_cast<int16_t>(std::lround(to.Samples[i] + part * (first - to.Samples[i])));
      }
    }
    to.Ready = at;
    return to.IsWanted.load();
  });
}

}  // namespace Tovalen

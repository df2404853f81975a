#include "engine/audio/Sampler.h"

#include <fluidsynth.h>

#include <filesystem>
#include <mutex>

#include "engine/Log.h"

namespace Tovalen {
namespace {

constexpr std::array SoundFonts{"/usr/share/sounds/sf3/FluidR3Mono_GM.sf3", "/usr/share/sounds/sf3/default-GM.sf3",
                                "/usr/share/sounds/sf2/default-GM.sf2"};
constexpr int DrumBank = 128;
constexpr int Channels = 64;
constexpr size_t KeptInstruments = 8;
constexpr size_t LongestSound = 20 * AudioClip::SampleRate;  // what is longer is music

struct Event {
  size_t Frame = 0;
  bool IsBegin = false;  // what ends goes first
  const Instrument* Played = nullptr;
  int Key = 0;
  int Velocity = 0;
};

// A synthesizer with the instruments that it has played so far.
class Player {
 public:
  Player() {
    for (const int level : {FLUID_ERR, FLUID_WARN, FLUID_INFO, FLUID_DBG}) {
      fluid_set_log_function(level, nullptr, nullptr);
    }
    settings = new_fluid_settings();
    fluid_settings_setnum(settings, "synth.sample-rate", AudioClip::SampleRate);
    fluid_settings_setnum(settings, "synth.gain", 0.6);
    fluid_settings_setint(settings, "synth.midi-channels", Channels);
    fluid_settings_setint(settings, "synth.dynamic-sample-loading", 1);  // the whole font is 150 MB once unpacked
    fluid_settings_setint(settings, "synth.threadsafe-api", 0);
    fluid_settings_setint(settings, "synth.chorus.active", 0);
    fluid_settings_setnum(settings, "synth.reverb.room-size", 0.6);
    fluid_settings_setnum(settings, "synth.reverb.damp", 0.3);
    fluid_settings_setnum(settings, "synth.reverb.width", 0.8);
    fluid_settings_setnum(settings, "synth.reverb.level", 0.7);
    synth = new_fluid_synth(settings);
    const auto font = std::find_if(SoundFonts.begin(), SoundFonts.end(),
                                   [](const char* path) { return std::filesystem::exists(path); });
    if (font != SoundFonts.end()) fontId = fluid_synth_sfload(synth, *font, 0);
    if (fontId < 0) Log::Warning("No instruments for the music: fluidr3mono-gm-soundfont is missing");
  }
  ~Player() {
    delete_fluid_synth(synth);
    delete_fluid_settings(settings);
  }
  Player(const Player&) = delete;
  Player& operator=(const Player&) = delete;

  void Play(const std::vector<Note>& notes, size_t frames, const SamplerListener& hear) {
    constexpr size_t SliceFrames = 4096;
    const std::vector<Event> events = ToEvents(notes);
    auto next = events.begin();
    std::vector<float> left(SliceFrames), right(SliceFrames);
    for (size_t begin = 0; begin < frames; begin += SliceFrames) {
      const size_t count = std::min(SliceFrames, frames - begin);
      for (size_t done = 0; done < count;) {
        for (; next != events.end() && next->Frame <= begin + done; ++next) Do(*next);
        const size_t until = next == events.end() ? count : std::min(count, next->Frame - begin);
        Write(left.data() + done, right.data() + done, until - done);
        done = until;
      }
      if (!hear({left.data(), count}, {right.data(), count})) break;
    }
    GoQuiet();
    if (channels.size() > KeptInstruments) Forget();
  }

 private:
  static std::vector<Event> ToEvents(const std::vector<Note>& notes) {
    std::vector<Event> events;
    for (const Note& note : notes) {
      // The synthesizer squares velocities; 100 leaves room for what is louder than the rest.
      const int velocity = std::clamp(static_cast<int>(std::lround(100 * std::sqrt(note.Volume))), 1, 127);
      const int key = std::clamp(static_cast<int>(std::lround(note.Pitch)), 0, 127);
      const double end = note.Begin + note.Length + note.Played.Ring;
      events.push_back({FrameAt(note.Begin), true, &note.Played, key, velocity});
      events.push_back({FrameAt(end), false, &note.Played, key, 0});
    }
    std::stable_sort(events.begin(), events.end(), [](const Event& a, const Event& b) {
      return std::tie(a.Frame, a.IsBegin) < std::tie(b.Frame, b.IsBegin);
    });
    return events;
  }

  static size_t FrameAt(double seconds) { return static_cast<size_t>(std::llround(seconds * AudioClip::SampleRate)); }

  // An instrument keeps its channel, so that its samples are unpacked once, before its first note.
  int ChannelOf(const Instrument& played) {
    const auto [found, isNew] =
        channels.try_emplace({played.Program, played.Pan, played.Room}, static_cast<int>(channels.size()) % Channels);
    const int channel = found->second;
    if (!isNew) return channel;
    const bool isDrums = played.Program >= DrumBank;
    fluid_synth_program_select(synth, channel, fontId, isDrums ? DrumBank : 0,
                               isDrums ? played.Program - DrumBank : played.Program);
    constexpr int Volume = 7, Pan = 10, Reverb = 91;
    fluid_synth_cc(synth, channel, Volume, 127);
    fluid_synth_cc(synth, channel, Pan, static_cast<int>(64 + 63 * played.Pan));
    fluid_synth_cc(synth, channel, Reverb, static_cast<int>(127 * played.Room));
    return channel;
  }

  // A key that is struck again before its end sounds until the later end.
  void Do(const Event& event) {
    const int channel = ChannelOf(*event.Played);
    int& count = held[{channel, event.Key}];
    if (event.IsBegin) {
      ++count;
      fluid_synth_noteon(synth, channel, event.Key, event.Velocity);
    } else if (--count == 0) {
      fluid_synth_noteoff(synth, channel, event.Key);
    }
  }

  void Write(float* left, float* right, size_t frames) {
    fluid_synth_write_float(synth, static_cast<int>(frames), left, 0, 1, right, 0, 1);
  }

  void GoQuiet() {
    held.clear();
    fluid_synth_all_sounds_off(synth, -1);
    std::vector<float> echo(2 * AudioClip::SampleRate);
    Write(echo.data(), echo.data(), echo.size());
  }

  // All its instruments, whose samples take some MB each.
  void Forget() {
    for (int channel = 0; channel < Channels; ++channel) fluid_synth_unset_program(synth, channel);
    channels.clear();
  }

  fluid_settings_t* settings = nullptr;
  fluid_synth_t* synth = nullptr;
  int fontId = -1;
  std::map<std::tuple<int, float, float>, int> channels;
  std::map<std::pair<int, int>, int> held;
};

// One synthesizer plays music, which takes seconds, and at most one other a sound meanwhile; who comes next waits. Each takes up to
// 25 MB with its font and instruments, and longer to make than a sound: one stays for whoever comes next.
struct Stage {
  std::mutex Music, Sounds;
  std::mutex Lock;  // guards the one that stays
  std::unique_ptr<Player> Free;
};

}  // namespace

void PlaySampled(const std::vector<Note>& notes, size_t frames, const SamplerListener& hear) {
  static Stage& stage = *new Stage;  // never destroyed: threads may still play when the program ends
  const std::lock_guard turn(frames > LongestSound ? stage.Music : stage.Sounds);
  std::unique_lock lock(stage.Lock);
  std::unique_ptr<Player> player = std::move(stage.Free);
  lock.unlock();
  if (!player) player = std::make_unique<Player>();
  player->Play(notes, frames, hear);
  lock.lock();
  stage.Free.swap(player);
  lock.unlock();
}

}  // namespace Tovalen

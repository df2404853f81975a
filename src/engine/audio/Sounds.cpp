#include "engine/audio/Sounds.h"

#include <fstream>
#include <numeric>
#include <sstream>

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Number.h"
#include "engine/audio/Synth.h"

namespace Tovalen {
namespace {

struct Line {
  int Number = 0;
  std::string Text;
};

struct Chord {
  double Begin = 0;  // beats
  int Root = 0;  // 0 is C
  std::vector<int> Tones;
};

[[noreturn]] void Refuse(std::string_view what, std::string_view word) {
  throw std::invalid_argument(std::string(what) + " \"" + std::string(word) + "\"");
}

double ToNumber(std::string_view word) {
  double number = 0;
  if (!ReadNumber(word, number)) Refuse("no number", word);
  return number;
}

double ToLength(std::string_view word) {
  const double length = ToNumber(word);
  if (!(length > 0)) Refuse("no length", word);
  return length;
}

// "F#4" and "F#m7" begin alike: the place of the note above C, and how many letters name it.
std::pair<int, size_t> ReadTone(std::string_view word) {
  constexpr std::array<int, 7> tones{9, 11, 0, 2, 4, 5, 7};
  if (word.empty() || word[0] < 'A' || word[0] > 'G') Refuse("no note", word);
  const int tone = tones[static_cast<size_t>(word[0] - 'A')];
  if (word.size() > 1 && word[1] == '#') return {tone + 1, 2};
  if (word.size() > 1 && word[1] == 'b') return {tone - 1, 2};
  return {tone, 1};
}

double ToPitch(std::string_view word) {
  const auto [tone, letters] = ReadTone(word);
  return 12 * (ToNumber(word.substr(letters)) + 1) + tone;
}

// "A3" or, gliding, "A3>A1".
std::pair<double, double> ToPitches(std::string_view word) {
  const size_t glide = word.find('>');
  const double begin = ToPitch(word.substr(0, glide));
  return {begin, glide == std::string_view::npos ? begin : ToPitch(word.substr(glide + 1))};
}

Chord ToChord(std::string_view word) {
  static const std::map<std::string_view, std::vector<int>> kinds{
      {"", {0, 4, 7}},         {"m", {0, 3, 7}},    {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}},
      {"maj7", {0, 4, 7, 11}}, {"sus2", {0, 2, 7}}, {"sus4", {0, 5, 7}},  {"add9", {0, 2, 4, 7}},
      {"madd9", {0, 2, 3, 7}}, {"6", {0, 4, 7, 9}}, {"dim", {0, 3, 6}},   {"5", {0, 7}},
  };
  const auto [root, letters] = ReadTone(word);
  const auto kind = kinds.find(word.substr(letters));
  if (kind == kinds.end()) Refuse("no chord", word);
  return {0, root, kind->second};
}

Instrument ToInstrument(std::istringstream& words) {
  static const std::map<std::string_view, Wave> forms{{"sine", Wave::Sine},     {"triangle", Wave::Triangle},
                                                      {"square", Wave::Square}, {"saw", Wave::Saw},
                                                      {"noise", Wave::Noise},   {"sampled", Wave::Sampled}};
  static const std::map<std::string_view, float Instrument::*> settings{
      {"attack", &Instrument::Attack},   {"fade", &Instrument::Fade},     {"hold", &Instrument::Hold},
      {"release", &Instrument::Release}, {"bright", &Instrument::Bright}, {"wide", &Instrument::Wide},
      {"vibrato", &Instrument::Vibrato}, {"room", &Instrument::Room},     {"ring", &Instrument::Ring},
      {"pan", &Instrument::Pan}};

  Instrument instrument;
  std::string word, value;
  words >> word;
  const auto form = forms.find(word);
  if (form == forms.end()) Refuse("no wave", word);
  instrument.Form = form->second;
  if (instrument.Form == Wave::Sampled) {
    words >> word;
    instrument.Program = static_cast<int>(ToNumber(word));
  }
  while (words >> word >> value) {
    const auto setting = settings.find(word);
    if (setting == settings.end()) Refuse("no setting", word);
    instrument.*setting->second = static_cast<float>(ToNumber(value));
  }
  return instrument;
}

using Instruments = std::map<std::string, Instrument, std::less<>>;

// Reads one sound. Times are in beats until the end.
class Composer {
 public:
  Composer(const Instruments& instruments, int transpose) : instruments(instruments), transpose(transpose) {}

  void ReadHead(std::istringstream& words) {
    std::string word;
    words >> word;
    score.Loudness = static_cast<float>(ToNumber(word));
    const auto begin = words.tellg();
    if (words >> word && word == "tempo") {
      words >> word;
      secondsInBeat = 60 / ToLength(word);
      if (words >> word && word == "in") {
        words >> word;
        beatsInBar = ToLength(word);
      }
      return;
    }
    words.clear();
    words.seekg(begin);
  }

  void ReadParts(std::istringstream& words) {
    for (std::string part; std::getline(words, part, '|');) {
      std::istringstream partWords(part);
      std::string name;
      if (!(partWords >> name)) continue;
      if (name == "chords") {
        ReadChords(partWords);
      } else {
        ReadPart(name, partWords);
      }
    }
  }

  Score Finish() {
    score.IsLoop = !chords.empty();
    for (Note& note : score.Notes) {
      note.Begin *= secondsInBeat;
      note.Length *= secondsInBeat;
      if (note.Played.Program < 128) {
        note.Pitch += transpose;
        note.PitchAtEnd += transpose;
      }
      const double tail = note.Played.Room > 0 ? 0.4 : 0;
      if (!score.IsLoop) score.Seconds = std::max(score.Seconds, note.Begin + SoundingSeconds(note) + tail);
    }
    if (score.IsLoop) score.Seconds = beats * secondsInBeat;
    return std::move(score);
  }

 private:
  // One word is one bar; "F,G" halves it.
  void ReadChords(std::istringstream& words) {
    for (std::string bar; words >> bar; beats += beatsInBar) {
      const double share = beatsInBar / static_cast<double>(1 + std::count(bar.begin(), bar.end(), ','));
      std::istringstream names(bar);
      double begin = beats;
      for (std::string name; std::getline(names, name, ','); begin += share) {
        chords.push_back(ToChord(name));
        chords.back().Begin = begin;
      }
    }
  }

  void ReadPart(const std::string& name, std::istringstream& words) {
    const auto instrument = instruments.find(name);
    if (instrument == instruments.end()) Refuse("no voice", name);
    if (!chords.empty() && instrument->second.Form != Wave::Sampled) Refuse("a loop takes sampled voices, not", name);
    next = Note{instrument->second};
    next.Length = 1;
    double begin = 0;
    double end = beats;

    std::vector<std::string> steps;
    for (std::string word; words >> word;) {
      if (word.ends_with("dB")) {
        next.Volume =
            static_cast<float>(std::pow(10, ToNumber(std::string_view(word).substr(0, word.size() - 2)) / 20));
      } else if (word == "from") {
        words >> word;
        std::tie(next.Pitch, next.PitchAtEnd) = ToPitches(word);
      } else if (word[0] == '@') {
        const size_t dash = std::min(word.find('-'), word.size() - 1);
        begin = beatsInBar * (ToNumber(std::string_view(word).substr(1, dash - 1)) - 1);
        end = beatsInBar * ToNumber(std::string_view(word).substr(dash + 1));
      } else {
        steps.push_back(word);
      }
    }
    if (steps.empty()) Refuse("no notes for", name);

    next.Begin = begin;
    do {
      for (const std::string& step : steps) Play(step);
    } while (next.Begin < end - 1e-6);
    if (end > 0 && next.Begin > end + 1e-6) Refuse("too long for its bars:", name);
  }

  void Play(std::string_view step) {
    if (step[0] == '_' || (step[0] >= 'A' && step[0] <= 'G')) {
      PlayNotes(step);
    } else {
      PlayBar(step);
    }
  }

  // "C5", "C4+E4+G4:2", "A3>A1:.5", "_:1" for a rest. The length holds until another one is given.
  void PlayNotes(std::string_view step) {
    const size_t colon = step.find(':');
    if (colon != std::string_view::npos) next.Length = ToLength(step.substr(colon + 1));
    std::istringstream names{std::string(step.substr(0, colon))};
    for (std::string name; std::getline(names, name, '+');) {
      if (name == "_") continue;
      score.Notes.push_back(next);
      std::tie(score.Notes.back().Pitch, score.Notes.back().PitchAtEnd) = ToPitches(name);
    }
    next.Begin += next.Length;
  }

  // One bar in equal steps; what each letter means stands at the top of the file.
  void PlayBar(std::string_view bar) {
    const double length = beatsInBar / static_cast<double>(bar.size());
    size_t last = score.Notes.size();
    for (const char step : bar) {
      if (step == '-') {
        for (size_t i = last; i < score.Notes.size(); ++i) score.Notes[i].Length += length;
      } else {
        last = score.Notes.size();
        for (const double up : TonesOf(step)) {
          Note note = next;
          note.Length = length;
          note.Pitch += up;
          note.PitchAtEnd += up;
          score.Notes.push_back(note);
        }
      }
      next.Begin += length;
    }
  }

  // How far above the part's lowest note.
  std::vector<double> TonesOf(char step) const {
    if (step == '.') return {};
    if (step == 'x') return {0};
    if (chords.empty()) Refuse("no chords for", std::string(1, step));

    const auto after = std::find_if(chords.begin(), chords.end(),
                                    [this](const Chord& chord) { return chord.Begin > next.Begin + 1e-6; });
    const Chord& chord = *std::prev(after);
    const auto above = [&](int tone) {
      return static_cast<double>(((chord.Root + tone - static_cast<int>(next.Pitch)) % 12 + 12) % 12);
    };
    if (step == 'r') return {above(0)};
    if (step == 'q') return {above(7)};

    std::vector<double> ladder;
    for (const int tone : chord.Tones) ladder.push_back(above(tone));
    std::sort(ladder.begin(), ladder.end());
    if (step == 'o') return ladder;
    if (step < '1' || step > '9') Refuse("no step", std::string(1, step));
    const size_t rung = static_cast<size_t>(step - '1');
    return {ladder[rung % ladder.size()] + 12 * static_cast<double>(rung / ladder.size())};
  }

  const Instruments& instruments;
  int transpose;
  Score score;
  std::vector<Chord> chords;
  Note next;
  double beats = 0;
  double beatsInBar = 4;
  double secondsInBeat = 1;
};

// The recipes as they stand in the file; each is read when its sound is first asked for.
class Book {
 public:
  static Book& Get() {
    static Book book;
    return book;
  }

  bool Has(std::string_view key) const { return FindRecipe(key) != recipes.end(); }

  std::vector<std::string> Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, recipe] : recipes) {
      if (key.find('*') == std::string::npos) keys.push_back(key);
    }
    return keys;
  }

  std::shared_ptr<AudioClip> GetClip(std::string_view key) {
    const auto known = clips.find(key);
    if (known != clips.end()) return known->second;
    const auto recipe = FindRecipe(key);
    if (recipe == recipes.end()) return nullptr;

    // The sounds of a family are alike, not the same.
    constexpr std::array<int, 5> steps{0, 3, 5, -2, -4};
    const size_t member = std::accumulate(key.begin(), key.end(), size_t{0});
    const int transpose = recipe->first == key ? 0 : steps[member % steps.size()];

    Score score = Compose(recipe->second, transpose);
    const double seconds = score.Seconds;
    auto record = [score = std::move(score)](Recording& to) {
      score.IsLoop ? RenderLoop(score, to) : RenderOnce(score, to);
    };
    auto clip = std::make_shared<AudioClip>(std::string(key), seconds, std::move(record));
    clips.emplace(key, clip);
    return clip;
  }

 private:
  using Recipes = std::map<std::string, std::vector<Line>, std::less<>>;

  Book() {
    std::ifstream file(AssetPath("sounds.txt"));
    if (!file) Log::Error("assets/sounds.txt is missing");
    std::vector<Line>* current = nullptr;
    int number = 0;
    for (std::string text; std::getline(file, text);) {
      ++number;
      if (text.find_first_not_of(" \t\r") == std::string::npos || text[0] == '#') continue;
      if (current && text.starts_with("    ")) {
        current->back().Text += text;
        continue;
      }
      if (current && text[0] == ' ') {
        current->push_back({number, text});
        continue;
      }
      std::istringstream words(text);
      std::string key;
      words >> key;
      if (key == "voice") {
        Guard(number, [&] {
          words >> key;
          instruments[key] = ToInstrument(words);
        });
        continue;
      }
      current = &recipes[key];
      std::getline(words, text);
      current->assign(1, {number, text});
    }
  }

  // "Sound_Skill_*" stands for all that begin so and have no recipe of their own; the longest such key wins.
  Recipes::const_iterator FindRecipe(std::string_view key) const {
    auto found = recipes.find(key);
    if (found != recipes.end()) return found;
    for (auto family = recipes.begin(); family != recipes.end(); ++family) {
      const std::string_view name = family->first;
      const size_t star = name.find('*');
      if (star == std::string_view::npos || key.size() < name.size()) continue;
      if (!key.starts_with(name.substr(0, star)) || !key.ends_with(name.substr(star + 1))) continue;
      if (found == recipes.end() || name.size() > found->first.size()) found = family;
    }
    return found;
  }

  Score Compose(const std::vector<Line>& lines, int transpose) const {
    Composer composer(instruments, transpose);
    for (const Line& line : lines) {
      Guard(line.Number, [&] {
        std::istringstream words(line.Text);
        if (&line == &lines.front()) composer.ReadHead(words);
        composer.ReadParts(words);
      });
    }
    return composer.Finish();
  }

  // A faulty line is told and left out.
  template <class Read>
  static void Guard(int line, Read read) {
    try {
      read();
    } catch (const std::invalid_argument& fault) {
      Log::Error("assets/sounds.txt, line " + std::to_string(line) + ": " + fault.what());
    }
  }

  Instruments instruments;
  Recipes recipes;
  std::map<std::string, std::shared_ptr<AudioClip>, std::less<>> clips;
};

}  // namespace

bool Sounds::Has(std::string_view key) {
  return Book::Get().Has(key);
}

std::vector<std::string> Sounds::Keys() {
  return Book::Get().Keys();
}

std::shared_ptr<AudioClip> Sounds::Get(std::string_view key) {
  return Book::Get().GetClip(key);
}

}  // namespace Tovalen

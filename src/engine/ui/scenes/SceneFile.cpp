#include "engine/ui/scenes/SceneFile.h"

#include <filesystem>

#include "engine/Assets.h"
#include "engine/Number.h"
#include "engine/ui/scenes/SceneLine.h"
#include "engine/ui/scenes/SceneText.h"

namespace Tovalen {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view SharedThings = "things";  // the file whose things all scenes may use
constexpr int Deepest = 8;  // things made of things

// "#fff;#ccc" is one word for two, so that it can be given to a thing.
void AddWords(std::string_view word, std::vector<std::string>& words) {
  if (word.find('=') != word.npos || word.find('{') != word.npos) {
    words.emplace_back(word);
  } else {
    for (const std::string_view part : Split(word, ";")) {
      if (!part.empty()) words.emplace_back(part);
    }
  }
}

bool IsPlace(std::string_view word) {
  return IsNumeric(word) && word.find(',') != word.npos;
}

// "540,620", "540,620,90" or "540,620,90x40"
bool ReadPlace(std::string_view word, std::vector<SceneCopies::Copy>& places) {
  const std::vector<std::string_view> numbers = Split(word, ",");
  SceneCopies::Copy place;
  if (numbers.size() > 3 || !ReadNumber(numbers[0], place.At.X) || !ReadNumber(numbers[1], place.At.Y)) return false;
  if (numbers.size() == 3 && !ReadSize(numbers[2], place.Size.emplace())) return false;
  places.push_back(place);
  return true;
}

// Reads one scene.
class Reader {
 public:
  Reader(SceneText& own, SceneText& shared) : own(own), shared(shared) {}

  ScenePlan Read() {
    ScenePlan plan;
    const SceneFilling nothing;
    const Room room{own, nothing};
    for (const SceneBranch& branch : own.Lines) {
      const std::string& what = branch.Line->Words[0];
      if (what == "size" || what == "grow") {
        ReadSetting(*branch.Line, plan);
      } else {
        ReadLine(branch, room, plan.Parts);
      }
    }
    if (growing.empty()) growing.emplace_back(0, plan.Size.Y);
    Spread(plan.Parts, 0);
    std::set<std::string> names;
    CheckNames(plan.Parts, names);
    return plan;
  }

 private:
  struct Room {  // where lines are being read
    SceneText& Text;
    const SceneFilling& Given;
    int Depth = 0;
  };

  // "size 1030x244", "grow 300-600 1200-1300"
  void ReadSetting(const WordLine& line, ScenePlan& plan) {
    const std::string& what = line.Words[0];
    for (const std::string_view word : std::span(line.Words).subspan(1)) {
      const size_t dash = std::min(word.find('-'), word.size() - 1);
      float from = 0, to = 0;
      const bool isGood =
          what == "size" ? ReadSize(word, plan.Size)
                         : ReadNumber(word.substr(0, dash), from) && ReadNumber(word.substr(dash + 1), to) && to > from;
      if (!isGood) own.Blame(line, what, '"' + std::string(word) + "\" makes no sense");
      if (isGood && what == "grow") growing.emplace_back(from, to);
    }
  }

  // How much of what is added to the scene's height lies above a place.
  float ShareAbove(float y) const {
    float above = 0, whole = 0;
    for (const auto& [from, to] : growing) {
      above += std::clamp(y - from, 0.f, to - from);
      whole += to - from;
    }
    return above / whole;
  }

  // `top` is the place of what the parts lie in; `above` and `share` say where its part of the new height begins, and
  // how large that is.
  void Spread(std::vector<ScenePart>& parts, float top, float above = 0, float share = 1) const {
    for (ScenePart& part : parts) {
      const float at = top + part.At.Y;
      if (part.IsSpread && !part.IsCut) {
        Spread(part.Children, at, above, share);
        continue;
      }
      const float start = ShareAbove(at);
      part.Sink = (start - above) / share;
      if (part.Stretch == 0) continue;
      const float own = ShareAbove(at + part.Size.Y) - start;
      part.Stretch = own / share;
      if (part.IsSpread && own > 0) Spread(part.Children, at, start, own);
    }
  }

  // What is named in a named thing is its own affair.
  void CheckNames(const std::vector<ScenePart>& parts, std::set<std::string>& names) {
    for (const ScenePart& part : parts) {
      if (!part.Name.empty() && !names.insert(part.Name).second) {
        own.File.Faults.push_back(own.Path + ": there are two parts called " + part.Name);
      }
      std::set<std::string> inner;
      CheckNames(part.Children, part.IsThing && !part.Name.empty() ? inner : names);
    }
  }

  const SceneThing* FindThing(std::string_view name) const {
    for (const SceneText* text : {&own, &shared}) {
      const auto found = text->Things.find(name);
      if (found != text->Things.end()) return &found->second;
    }
    return nullptr;
  }

  // "$wood" becomes what the thing was given for it.
  static std::string Given(std::string_view word, const Room& room, const WordLine& line) {
    std::string given;
    while (!word.empty()) {
      const size_t dollar = word.find('$');
      given += word.substr(0, dollar);
      if (dollar == word.npos) break;
      size_t end = dollar + 1;
      while (end < word.size() && std::isalnum(static_cast<unsigned char>(word[end]))) ++end;
      const std::string_view name = word.substr(dollar + 1, end - dollar - 1);
      const auto found = std::ranges::find(room.Given, name, &SceneFilling::value_type::first);
      if (found == room.Given.end()) room.Text.Blame(line, "$" + std::string(name), "nobody gives it");
      if (found != room.Given.end()) given += found->second;
      word.remove_prefix(end);
    }
    return given;
  }

  void ReadLine(const SceneBranch& branch, const Room& room, std::vector<ScenePart>& parts) {
    const WordLine& line = *branch.Line;
    std::vector<std::string> said;
    for (const std::string& word : line.Words) AddWords(Given(word, room, line), said);
    SceneCopies copies;
    std::vector<std::string> words{said[0]};  // those of the part itself
    for (std::string& word : std::span(said).subspan(1)) {
      const std::optional<bool> isGood = IsPlace(word) ? ReadPlace(word, copies.Places) : copies.Read(word);
      if (isGood == false) room.Text.Blame(line, said[0], '"' + word + "\" makes no sense");
      if (!isGood) words.push_back(std::move(word));
    }
    const std::optional<SceneForm> form = FormOf(words[0]);
    const bool isOutline = form == SceneForm::Points || form == SceneForm::Line;  // its places are its corners
    if (isOutline && copies.Places.size() < 2) return room.Text.Blame(line, words[0], "needs more places");
    if (copies.Places.empty()) copies.Places.emplace_back();
    const std::vector<SceneCopies::Copy> places = isOutline ? std::vector{copies.Places[0]} : copies.All();
    const bool isNumbered = places.size() > 1 && std::ranges::none_of(words, [](std::string_view word) {
                              return word.starts_with("name=") && word.find('{') != word.npos;
                            });
    const bool isFilled =
        std::ranges::any_of(words, [](const std::string& word) { return word.find('{') != word.npos; });
    std::string name;
    for (size_t i = 0; i < places.size(); ++i) {
      if (i > 0 && !isFilled && places[i].IsLike(places[i - 1])) {
        parts.push_back(Moved(parts.back(), places[i].At));
      } else {
        std::vector<std::string> filled;
        for (const std::string& word : words) {
          if (isFilled) AddWords(FillWord(word, i, std::to_string(i + 1)), filled);
        }
        parts.push_back(ReadPart(branch, room, isFilled ? filled : words, copies, places[i]));
        name = parts.back().Name;
      }
      if (isNumbered && !name.empty()) parts.back().Name = name + '_' + std::to_string(i + 1);
    }
  }

  static ScenePart Moved(ScenePart part, Vec2 to) {
    part.At = to;
    Complete(part, std::to_string(part.Looks));
    return part;
  }

  ScenePart ReadPart(const SceneBranch& branch, const Room& room, const std::vector<std::string>& words,
                     const SceneCopies& copies, const SceneCopies::Copy& place) {
    const std::optional<SceneForm> form = FormOf(words[0]);
    const SceneThing* thing = form ? nullptr : FindThing(words[0]);
    SceneFilling given = thing ? thing->Takes : SceneFilling();
    SceneLine line{.What = form.value_or(thing ? SceneForm::Thing : SceneForm::Picture)};
    ScenePart& part = line.Part;
    part.At = place.At;
    part.Turn = place.Turn;
    if (line.What == SceneForm::Picture) part.Subject = words[0];
    const auto blame = [&](const std::string& fault) { room.Text.Blame(*branch.Line, words[0], fault); };

    std::string looks = words[0];  // all that tells how it is seen
    for (const std::string& word : std::span(words).subspan(1)) {
      if (!word.starts_with("name=")) looks += ' ' + word;
      if (!Give(word, given) && !line.Read(word)) blame('"' + word + "\" makes no sense");
    }
    if (place.Size) part.Size = *place.Size;
    if (const std::string fault = line.Finish(copies, place.Share); !fault.empty()) blame(fault);
    const auto missing = std::ranges::find(given, "", &SceneFilling::value_type::second);
    if (missing != given.end()) blame("needs " + missing->first + '=');
    if (thing && room.Depth >= Deepest) blame("it lies in itself");
    if (thing && room.Depth < Deepest && missing == given.end()) {
      const Room inside{thing->File == &own.File ? own : shared, given, room.Depth + 1};
      for (const SceneBranch& inner : thing->Lines) ReadLine(inner, inside, part.Children);
    }
    for (const SceneBranch& inner : branch.Inner) ReadLine(inner, room, part.Children);
    Complete(part, std::move(looks));
    part.IsThing = thing != nullptr;
    return std::move(line.Part);
  }

  // "wood=#c87a4a" for a thing that takes "wood".
  static bool Give(std::string_view word, SceneFilling& given) {
    const auto [name, value] = NameAndValue(word);
    const auto found = std::ranges::find(given, name, &SceneFilling::value_type::first);
    if (found == given.end() || word.size() == name.size()) return false;
    found->second = value;
    return true;
  }

  static void Complete(ScenePart& part, std::string looks) {
    part.IsAlive = !part.Name.empty() || part.IsHidden || part.IsTouched || !part.Motions.empty() ||
                   part.What == ScenePart::Slot || std::ranges::any_of(part.Children, &ScenePart::IsAlive);
    FindReach(part);
    const auto add = [&looks](const auto& numbers) {
      looks.append(reinterpret_cast<const char*>(std::data(numbers)), std::size(numbers) * sizeof(numbers[0]));
    };
    add(std::array{part.At.X, part.At.Y, part.Size.X, part.Size.Y, part.Scale, part.Turn});
    add(part.Outline.Outline);
    for (const ScenePart& child : part.Children) add(std::array{child.Looks});
    part.Looks = std::hash<std::string>()(looks);
  }

  SceneText &own, &shared;
  std::vector<std::pair<float, float>> growing;  // where the scene gets longer
};

// All scenes that were read.
class Library {
 public:
  fs::path Folder;  // none: the game's

  const ScenePlan* Find(std::string_view name) {
    const auto known = plans.find(name);
    if (known != plans.end()) return known->second.get();
    std::unique_ptr<ScenePlan>& plan = plans[std::string(name)];
    std::error_code error;
    if (!fs::exists(PathOf(name), error)) return nullptr;
    if (!things) things = std::make_unique<SceneText>(PathOf(SharedThings));
    const std::vector<std::string> faultsOfThings = things->File.Faults;
    SceneText own(PathOf(name));
    plan = std::make_unique<ScenePlan>(Reader(own, *things).Read());
    plan->Faults = own.File.Faults;
    if (name != SharedThings)
      plan->Faults.insert(plan->Faults.end(), things->File.Faults.begin(), things->File.Faults.end());
    things->File.Faults = faultsOfThings;  // the others are this scene's
    std::sort(plan->Faults.begin(), plan->Faults.end());  // a thing is read again for each place that has it
    plan->Faults.erase(std::unique(plan->Faults.begin(), plan->Faults.end()), plan->Faults.end());
    return plan.get();
  }

 private:
  std::string PathOf(std::string_view name) const {
    const std::string file = std::string(name) + ".txt";
    return Folder.empty() ? AssetPath("scenes/" + file) : (Folder / file).string();
  }

  std::unique_ptr<SceneText> things;  // that all scenes may use
  std::map<std::string, std::unique_ptr<ScenePlan>, std::less<>> plans;
};

std::unique_ptr<Library>& Shared() {
  static std::unique_ptr<Library> library = std::make_unique<Library>();
  return library;
}

}  // namespace

const ScenePlan* FindScene(std::string_view name) {
  return Shared()->Find(name);
}

std::vector<std::string> AllScenes() {
  std::vector<std::string> names;
  std::error_code error;
  for (const fs::directory_entry& entry :
       fs::directory_iterator(Shared()->Folder.empty() ? AssetPath("scenes") : Shared()->Folder.string(), error)) {
    if (entry.path().extension() == ".txt") names.push_back(entry.path().stem().string());
  }
  std::sort(names.begin(), names.end());
  return names;
}

void SetSceneFolder(std::string path) {
  static std::vector<std::unique_ptr<Library>> former;  // what is on the screen still draws from them
  former.push_back(std::exchange(Shared(), std::make_unique<Library>()));
  Shared()->Folder = std::move(path);
}

}  // namespace Tovalen

#include "cutscene/CutsceneScript.h"

#include <filesystem>

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Number.h"
#include "engine/WordFile.h"
#include "engine/scene/ClipPlayer.h"

namespace Tovalen {
namespace {

using Scripts = std::map<std::string, CutsceneScript, std::less<>>;

Scripts& Loaded() {
  static Scripts scripts;
  return scripts;
}

bool ReadSeconds(std::string_view text, double& seconds) {
  return ReadNumber(text, seconds) && seconds >= 0;
}

bool ReadSide(std::string_view text, bool& isRight) {
  isRight = text == "right";
  return isRight || text == "left";
}

bool ReadValue(std::string_view name, std::string_view value, CutsceneStep& step) {
  return name == "at" || name == "to" ? ReadPair(value, step.At)
         : name == "for"              ? ReadSeconds(value, step.For.emplace())
         : name == "size"             ? ReadNumber(value, step.Size) && step.Size > 0
         : name == "up"               ? ReadNumber(value, step.Up)
         : name == "look"             ? ReadSide(value, step.LooksRight)
         : name == "moves"            ? HasClip(step.Moves = value, "OnIdle")
         : name == "tint"             ? ReadColor(value, step.Tint)
         : name == "light"            ? ReadColor(value, step.Light)
         : name == "in"               ? ReadSeconds(value, step.In)
         : name == "hold"             ? ReadSeconds(value, step.Hold)
         : name == "out"              ? ReadSeconds(value, step.Out)
                                      : name == "again" && ReadSeconds(value, step.Again);
}

bool HasWord(std::string_view words, std::string_view word) {
  return std::ranges::count(Split(words, " "), word) > 0;
}

// Returns what is wrong with the line, or nothing.
std::string ReadStep(const WordLine& line, std::set<std::string>& cast, CutsceneStep& step) {
  const CutsceneStepKind& kind = *step.Kind;
  size_t next = 1;
  const auto take = [&] { return next < line.Words.size() ? line.Words[next++] : std::string(); };
  if (kind.HasActor) {
    step.Actor = take();
    const bool isNew = kind.Word == "enter" || kind.Word == "place";
    if (step.Actor.empty()) return "who?";
    if (isNew == cast.contains(step.Actor)) return step.Actor + (isNew ? " is there already" : " isn't there");
    if (kind.Word == "leave") cast.erase(step.Actor);
  }
  if (kind.IsKey) {
    step.Key = take();
    if (!kind.IsKey(step.Key)) return "there is no \"" + step.Key + '"';
  }
  while (next < line.Words.size()) {
    const std::string word = take();
    const auto [name, value] = NameAndValue(word);
    const bool isTaken = HasWord(kind.Needs, name) || HasWord(kind.Takes, name) || name == "for";
    if (!isTaken || !ReadValue(name, value, step)) return '"' + word + "\" makes no sense";
    step.Said.emplace_back(name);
  }
  for (const std::string_view need : Split(kind.Needs, " ")) {
    if (!need.empty() && !step.Has(need)) return std::string(need) + "= is missing";
  }
  if (kind.Word == "map") cast.clear();
  if (kind.HasActor && kind.Word != "leave") cast.insert(step.Actor);
  return {};
}

CutsceneScript Read(WordFile& file) {
  CutsceneScript script;
  std::set<std::string> cast;
  for (const WordLine& line : file.Lines()) {
    const std::string& word = line.Words[0];
    if (word == "skippable") {
      script.Allow_Skip_From_Step = script.Steps.size();
      continue;
    }
    CutsceneStep step{.Kind = CutsceneStepKind::Find(word), .IsAlong = line.Indent > 0 && !script.Steps.empty()};
    const std::string fault = step.Kind ? ReadStep(line, cast, step) : "no line begins so";
    if (!fault.empty()) file.AddFault(line, word + ": " + fault);
    if (fault.empty()) script.Steps.push_back(std::move(step));
  }
  return script;
}

}  // namespace

bool CutsceneStep::Has(std::string_view value) const {
  return std::ranges::count(Said, value) > 0;
}

const Scripts& CutsceneScript::All() {
  return Loaded();
}

const CutsceneScript* CutsceneScript::Find(std::string_view key) {
  const auto found = Loaded().find(key);
  return found == Loaded().end() ? nullptr : &found->second;
}

std::vector<std::string> CutsceneScript::Load(const std::string& folder) {
  Loaded().clear();
  std::vector<std::string> faults;
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    if (entry.path().extension() != ".txt") continue;
    WordFile file(entry.path());
    Loaded()[entry.path().stem()] = Read(file);
    faults.insert(faults.end(), file.Faults.begin(), file.Faults.end());
  }
  return faults;
}

void CutsceneScript::LoadAll() {
  const std::vector<std::string> faults = Load(AssetPath("cutscenes"));
  for (const std::string& fault : faults) Log::Error(fault);
  if (!faults.empty()) throw std::runtime_error(faults.front());
}

}  // namespace Tovalen

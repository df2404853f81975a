#include "engine/ui/scenes/SceneText.h"

namespace Tovalen {
namespace {

// What is indented further than a line belongs to it.
std::vector<SceneBranch> TakeLines(std::span<const WordLine>& lines, size_t indent) {
  std::vector<SceneBranch> branches;
  while (!lines.empty() && lines.front().Indent >= indent && !lines.front().Words[0].starts_with('[')) {
    SceneBranch& branch = branches.emplace_back();
    branch.Line = &lines.front();
    lines = lines.subspan(1);
    branch.Inner = TakeLines(lines, branch.Line->Indent + 1);
  }
  return branches;
}

// "[Door wood=#c87a4a]"
std::string ReadHead(std::vector<std::string> words, SceneThing& thing) {
  if (!words.back().ends_with(']')) return "";
  words.back().pop_back();
  for (size_t i = 1; i < words.size(); ++i) {
    const auto [name, value] = NameAndValue(words[i]);
    if (!name.empty()) thing.Takes.emplace_back(name, value);
  }
  return words[0].substr(1);
}

}  // namespace

SceneText::SceneText(const std::string& path) : Path(path), File(path) {
  std::span<const WordLine> lines = File.Lines();
  Lines = TakeLines(lines, 0);
  while (!lines.empty()) {
    const WordLine& head = lines.front();
    lines = lines.subspan(1);
    SceneThing thing{{}, TakeLines(lines, 0), &File};
    const std::string name = ReadHead(head.Words, thing);
    if (name.empty()) Blame(head, head.Words[0], "a thing reads [Name] or [Name color=#fff]");
    if (!Things.emplace(name, std::move(thing)).second) Blame(head, name, "there is another one");
  }
}

}  // namespace Tovalen

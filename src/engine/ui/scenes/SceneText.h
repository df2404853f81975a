// A scene's file as it is written: lines with those that are indented below them, and things to use in many places.
#pragma once

#include "engine/WordFile.h"

namespace Tovalen {

struct SceneBranch {
  const WordLine* Line = nullptr;
  std::vector<SceneBranch> Inner;
};

// What stands for a "$name" in a thing's lines.
using SceneFilling = std::vector<std::pair<std::string, std::string>>;

// "[Door wood=#c87a4a]" and the lines below it.
struct SceneThing {
  SceneFilling Takes;  // and what each is if nothing is said; blank: it must be said
  std::vector<SceneBranch> Lines;
  WordFile* File = nullptr;
};

struct SceneText {
  explicit SceneText(const std::string& path);
  SceneText(const SceneText&) = delete;
  SceneText& operator=(const SceneText&) = delete;

  std::string Path;
  WordFile File;
  std::vector<SceneBranch> Lines;  // of the scene itself
  std::map<std::string, SceneThing, std::less<>> Things;

  void Blame(const WordLine& line, std::string_view what, std::string_view fault) {
    File.AddFault(line, std::string(what) + ": " + std::string(fault));
  }
};

}  // namespace Tovalen

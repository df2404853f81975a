// Cutscenes as they are written in assets/cutscenes/, one a file. The README.md there says how.
#pragma once

#include "engine/Vec.h"
#include "engine/draw/Shapes.h"

namespace Tovalen {

struct CutsceneStep;

// One of the words with which a line can begin. All of them stand in CutsceneSteps.cpp.
struct CutsceneStepKind {
  std::string_view Word;
  bool HasActor = false;
  bool (*IsKey)(const std::string& key) = nullptr;  // what comes next on the line; none: nothing does
  std::string_view Needs = "", Takes = "";  // values
  double (*Do)(const CutsceneStep& step) = nullptr;  // returns its seconds, if "for" doesn't say them

  static const CutsceneStepKind* Find(std::string_view word);
};

// One line.
struct CutsceneStep {
  const CutsceneStepKind* Kind = nullptr;
  bool IsAlong = false;  // happens while the step above it does; nothing waits for its end
  std::string Actor, Key;
  Vec2 At;
  std::optional<double> For;  // seconds
  float Size = 1, Up = 0;  // in world units
  bool LooksRight = false;
  std::string Moves = "Human";  // its clips
  Color Tint, Light{0, 0, 0, 0};
  double In = 0, Hold = 0, Out = 0, Again = 0;  // seconds

  bool Has(std::string_view value) const;  // the line says it
  std::vector<std::string> Said;
};

struct CutsceneScript {
  std::vector<CutsceneStep> Steps;
  size_t Allow_Skip_From_Step = 0;

  static const std::map<std::string, CutsceneScript, std::less<>>& All();
  // None when there is no such file.
  static const CutsceneScript* Find(std::string_view key);

  // Reads all of them anew and returns what is wrong, one line for each fault.
  static std::vector<std::string> Load(const std::string& folder);
  static void LoadAll();  // a fault ends the start of the game
};

}  // namespace Tovalen

// What one line of a scene says, word by word, until it is a part of the picture:
//
//   arch 0,0 214x272 #c87a4a ink cut
#pragma once

#include "engine/ui/scenes/SceneCopies.h"
#include "engine/ui/scenes/SceneFile.h"

namespace Tovalen {

enum class SceneForm : uint8_t {
  Box,
  Arch,
  Disc,
  Points,
  Line,
  Sector,
  Glow,
  Rays,
  Group,
  Thing,
  Picture,
  Fighter,
  Slot
};

// The form that a word names; none: it is a thing or a picture.
std::optional<SceneForm> FormOf(std::string_view word);

struct SceneLine {
  SceneForm What = SceneForm::Picture;
  ScenePart Part;

  // Of a shape, until its outline is made
  std::array<Vec2, 4> Corners{};
  float Rise = -1;  // of an arch
  float Lean = 0, From = 0, To = 360, Hole = 0;
  int Count = 12;  // of rays
  bool IsSmooth = false;

  bool Read(std::string_view word);  // false when it makes no sense

  // Makes the picture of all that was said; returns what is missing.
  std::string Finish(const SceneCopies& copies, float share);
};

void FindReach(ScenePart& part);  // once it has its children

}  // namespace Tovalen

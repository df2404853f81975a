// Scenes: pictures put together from shapes, glyphs and fighters, as texts that a designer edits. One file a scene in
// assets/scenes/; assets/screens/README.md tells how they are written.
#pragma once

#include "engine/draw/Figure.h"

namespace Tovalen {

// How a part moves by itself, again and again.
struct SceneMotion {
  enum Kind : uint8_t { Breathe, Bob, Slide, Sway, Swing, Rock, Spin, Blink, Twinkle, Flicker, Hop, Drift, Sleep };
  Kind What = Breathe;
  float Amount = 0;  // pixels, degrees or hundredths
  float Seconds = 1;  // until it begins again
};

// One line of the file, with all that lies in it.
struct ScenePart {
  enum Kind : uint8_t { Group, Shape, Picture, Fighter, Slot };

  Kind What = Group;
  std::string Name;
  Vec2 At;  // in what it lies in; its children count from there
  Vec2 Size;
  std::string Subject;  // the picture, the fighter, the template of a slot
  PictureLook Look;
  float Raise = 0;  // degrees by which a fighter holds his arm up
  Figure Outline;

  Vec2 Pivot;  // from its place: what stays when it turns
  float Turn = 0, Scale = 1, Alpha = 1;
  bool IsMirrored = false;
  bool IsHidden = false, IsTouched = false;
  bool IsThing = false;  // what is named in it is its own affair
  bool IsCut = false;  // its children are seen only within its outline
  std::vector<SceneMotion> Motions;
  std::vector<ScenePart> Children;

  // Where the scene is higher than planned: how much of that lies above the part, and how much the part itself grows.
  float Sink = 0, Stretch = 0;
  bool IsSpread = false;  // what lies in it finds its place by itself then

  bool IsAlive = false;  // it, or something in it, is known to the code or moves
  Rect Reach;  // all that it draws, as its place
  size_t Looks = 0;  // stands for all that is seen of it
};

struct ScenePlan {
  Vec2 Size{1080, 1920};
  std::vector<ScenePart> Parts;
  std::vector<std::string> Faults;  // each with file and line

  bool FillsCanvas() const { return Size == Vec2{1080, 1920}; }
};

// All that it draws itself, from its place.
Rect OwnReach(const ScenePart& part);

// The scene of that name; none: there is no such file.
const ScenePlan* FindScene(std::string_view name);
std::vector<std::string> AllScenes();

// Where the files lie; forgets what was read.
void SetSceneFolder(std::string path);

}  // namespace Tovalen

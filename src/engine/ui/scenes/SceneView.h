// Shows a scene in a screen: <scene name="Get_Town" place="town"/>.
#pragma once

#include "engine/ui/UIRect.h"
#include "engine/ui/scenes/SceneFile.h"

namespace Tovalen {

// What stands still between two parts that don't: drawn once and kept as one picture.
class SceneArt final : public Widget {
 public:
  // `planned` is the height for which its room was drawn, where that may be higher; else 0. `isBare` leaves out the
  // children of the parts.
  SceneArt(std::vector<const ScenePart*> parts, Vec2 origin, float planned, bool isBare = false);

  Color Tint;  // multiplied; black leaves only the shape
  float Share = 1;  // how many of its parts are drawn, from the first on

  void Draw(Painter& painter, const Rect& rect) override;

 private:
  std::vector<const ScenePart*> parts;
  Vec2 origin;  // from which the parts' places count, in its rectangle
  float planned;
  bool isBare, isLight;
  Rect reach;
  std::string looks;
};

// Moves all that lies in a part, again and again. Its place in the screen stays: the code may move that.
class SceneMover final : public Widget {
 public:
  // The phase, from 0 to 1, keeps neighbours out of step.
  SceneMover(std::vector<SceneMotion> motions, float phase) : motions(std::move(motions)), phase(phase) {}

  void Draw(Painter& painter, const Rect& rect) override;
  void DrawAbove(Painter& painter, const Rect& rect) override;

 private:
  void Move(Painter& painter, const Rect& rect, const SceneMotion& motion);
  float TimeOf(const SceneMotion& motion) const;  // since it began again, from 0 to 1

  std::vector<SceneMotion> motions;
  float phase;
  int pushed = 0;
};

// Builds a scene into an object. Its named parts are found there by `Find`; those that are touched are buttons, pictures
// are images, and somebody who stands there is a FighterView.
void BuildScene(const ScenePlan& plan, Object& object);

// Shows only so much of a part that is made of many: how far a way was walked.
void ShowShare(Object& part, float share);

// Gives a part, and all that lies in it, another colour.
void TintPart(Object& part, Color tint);

}  // namespace Tovalen

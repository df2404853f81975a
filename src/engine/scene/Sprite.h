// What is seen in the world.
#pragma once

#include "engine/draw/Effects.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class FollowCamera;

// Anything that shows in the world: derive to show something of its own. Headless games never call it.
class Visual : public Component {
 public:
  Visual();
  ~Visual() override;

  int Order = 0;  // higher ones lie above; among equals those that stand further down

  virtual void Draw(Painter& painter, const FollowCamera& camera) = 0;

  // Where its object is seen now, in the world.
  Vec2 SeenPosition() const;
};

// Draws all that shows, within the camera's view. What hangs in a screen is left to that screen.
void DrawWorld(Painter& painter, const FollowCamera& camera);

// A named picture, or a fighter with feet and arm if it has them. Its object looks to the left, or to the right when its scale on x is negative, and moves as a
// ClipPlayer on the object or above it says.
class Sprite : public Visual {
 public:
  explicit Sprite(std::string picture = {}, float size = 1) : Picture(std::move(picture)), Size(size) {}

  std::string Picture;
  float Size;  // side of its square, in world units
  Color Tint;
  bool IsStanding = true;  // on its place and with a shadow; else around it
  bool LooksRight = false;  // the picture itself does
  float Lift = 0;  // how high above its place it flies, in world units
  Color Shadow{13, 42, 26, 102};
  Color Light{0, 0, 0, 0};  // shines around it
  Color Ring{0, 0, 0, 0};  // around the shadow: a boss

  void Flash(double seconds);  // all white for a moment; not anew while it does
  void Tilt(float degrees);  // struck: leans over, and comes back

  void Draw(Painter& painter, const FollowCamera& camera) override;

  // On the canvas, for a screen that shows a fighter.
  void DrawAt(Painter& painter, Vec2 place, float pixelsPerUnit) const;

 private:
  double whiteUntil = 0, tiltedAt = -1;  // game time
  float tilt = 0;
};

// Plays a named effect each time its object is shown.
class EffectPlayer : public Visual {
 public:
  explicit EffectPlayer(std::string_view effect) : Playing(effect) { Order = 1; }

  Effect Playing;
  float Lift = 0;  // how high above its place it plays, in world units

  void OnEnable() override { playedUntil = -1; }
  void Draw(Painter& painter, const FollowCamera& camera) override;

 private:
  double playedUntil = -1;  // game time; before 0 it has yet to begin
};

}  // namespace Tovalen

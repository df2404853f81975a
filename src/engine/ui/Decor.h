// What adorns a screen: shapes of light, lines between things, bursts, fighters.
#pragma once

#include "engine/draw/Effects.h"
#include "engine/draw/Fighter.h"
#include "engine/ui/UIRect.h"

namespace Tovalen {

struct ClipPose;

// A glow, rays, a ring or a sector, as large as its object. Those that spin do so on real time.
class ShapeView final : public Widget {
 public:
  ShapeStyle Style;
  float Spin = 0;  // degrees a second, clockwise

  void Draw(Painter& painter, const Rect& rect) override;
};

// A line between two objects that lie in its parent, from middle to middle.
class LineView final : public Widget {
 public:
  std::string From, To;
  float Width = 8;
  Color Tint;

  void Draw(Painter& painter, const Rect& rect) override;
};

// A named effect that plays in the middle of its object, each time when it is told to; some times a second at most, as by a
// held button.
class Burst final : public Widget {
 public:
  void SetEffect(std::string_view name);
  void Play();

  void Draw(Painter& painter, const Rect& rect) override;
  void OnFrame() override;

 private:
  std::optional<Effect> effect;
  double pause = 0;
};

// Somebody who stands in a screen as on the field, and looks to the right. A ClipPlayer on the object moves the body.
class FighterView final : public Widget {
 public:
  std::string Picture;  // "Hero+Item_Weapon_03"
  float Height = 0;  // of the body, which stands in the middle of the lower edge then; else it fits into its object
  Color Tint;  // multiplied
  bool IsAsleep = false;  // with closed eyes
  float Raise = 0;  // degrees by which the arm is held up

  void Strike();  // a blow from where it looks: it turns white for a moment and bends back

  void Draw(Painter& painter, const Rect& rect) override;

 private:
  ClipPose Pose() const;

  double struckAt = -1, whiteSince = -1;  // game time
};

// A fighter with the shadow on the ground.
void DrawStanding(Painter& painter, std::string_view picture, Vec2 ground, float height, const ClipPose& pose,
                  const FighterPose& look = {});

}  // namespace Tovalen

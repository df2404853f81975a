// Leaves one thing of the screens bright and pressable, for the first steps of a player.
#pragma once

#include "engine/ui/UIRect.h"

namespace Tovalen {

// Lies over all of its screen, which should be above those that it points into. A hand comes for a moment and shows
// what to press, then a glow stays there; now and then the hand is back. It comes where it hides neither words nor
// buttons; without such a place the glow is enough.
class Spotlight final : public Widget {
 public:
  void PointAt(Object* target);  // none: everything is bright again
  void PointAnew();  // the hand comes at once, also to what it has shown already
  std::optional<Rect> Bright() const;  // where it points; none: nowhere
  bool IsDim = true;  // off: all else can be pressed, too

  void Draw(Painter& painter, const Rect& rect) override;
  bool IsOpenAt(Vec2 point) const override;

 private:
  // Where the hand comes from, and where along that edge its fingertip is.
  struct Way {
    Vec2 From;
    float Along = 0.5f;
  };
  bool FindWay(const Rect& bright);  // false: each hides something
  void DrawHand(Painter& painter, const Rect& bright, double seconds) const;

  Ref<Object> target, last;
  double shownAt = -1;  // when the hand came to it; real time
  Rect placedFor;
  Way way;
  bool isWayFree = false;
};

}  // namespace Tovalen

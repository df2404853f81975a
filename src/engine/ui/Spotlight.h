// Leaves one thing of the screens bright and pressable, for the first steps of a player.
#pragma once

#include "engine/ui/UIRect.h"

namespace Tovalen {

// Lies over all of its screen, which should be above those that it points into. A hand shows what to press.
class Spotlight final : public Widget {
 public:
  void PointAt(Object* target);  // none: everything is bright again
  bool IsDim = true;  // off: only the hand stays, and all else can be pressed, too

  void Draw(Painter& painter, const Rect& rect) override;
  bool IsOpenAt(Vec2 point) const override;

 private:
  std::optional<Rect> Bright() const;
  Ref<Object> target;
};

}  // namespace Tovalen

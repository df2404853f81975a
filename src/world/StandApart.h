// Where fighters are seen: beside each other and beside the hero, though their places in the game may be the same.
#pragma once

#include "engine/scene/Sprite.h"

namespace Tovalen {

// Moves their bodies, never themselves, before they are drawn: a game that nobody looks at doesn't pay for it.
class StandApart : public Visual {
 public:
  StandApart() { Order = OfGround - 1; }

  void Draw(Painter& painter, const FollowCamera& camera) override;

 private:
  // All of the field, in world units. Who is fixed makes others step aside and stays.
  struct Body {
    Vec2 Place, Off;  // where it is seen, and how far that is from where it stands
    Vec2 Room;
    Object* Shown = nullptr;
    float Height = 0;
  };
  void Collect();
  void StepAside(float share);

  std::vector<Body> bodies;
  double lastDrawn = 0;
};

}  // namespace Tovalen

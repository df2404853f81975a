// What moves a screen object besides its layout. An object that has one is a screen object: its tweens run on real
// time.
#pragma once

#include "engine/scene/Component.h"

namespace Tovalen {

class ScreenPlace : public Component {
 public:
  Vec2 Offset;  // how far it stands from the place that the layout gave it, in canvas pixels
  float Alpha = 1;  // the opacity of it and all in it

  // Back to the place that it was made with: a pool hands it out again.
  virtual void ResetPlace() {
    Offset = {};
    Alpha = 1;
  }
};

}  // namespace Tovalen

// Silhouettes become metal, gems or fire: with ink around, a material that runs through, and light from the upper left.
#pragma once

#include "engine/draw/Bitmap.h"

namespace Tovalen {

struct MetalStyle {
  std::string Material;
  float Grip = 0;  // a weapon runs from its lower left to its upper right; so much of it is a wooden grip
  bool Flip = false;  // upside down
  bool Bare = false;  // flat and without ink: a flash
};

bool IsMaterial(std::string_view name);

// A silhouette of assets/pictures/ in a square of `size` pixels, ink included.
Bitmap DrawMetal(std::string_view silhouette, const MetalStyle& style, int size);

}  // namespace Tovalen

// The ink line that all pictures of the game have.
#pragma once

#include "engine/draw/Bitmap.h"

namespace Tovalen {

constexpr Color Ink{26, 20, 54};

// What shows in `shape`, grown by `width` pixels, and once more `lower` pixels below. Needs that much room around it.
Bitmap DrawOutline(const Bitmap& shape, float width, float lower);

}  // namespace Tovalen

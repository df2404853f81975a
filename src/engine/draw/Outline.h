// The ink line that all pictures of the game have.
#pragma once

#include "engine/draw/Bitmap.h"

namespace Tovalen {

// What shows in `shape`, grown by `width` pixels, and once more `lower` pixels below. Needs that much room around it.
Bitmap DrawOutline(const Bitmap& shape, float width, float lower);

}  // namespace Tovalen

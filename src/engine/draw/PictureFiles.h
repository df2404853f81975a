// The pictures that tools/build puts into assets/pictures/: 3D glyphs, and silhouettes of gear, skills and symbols.
#pragma once

#include "engine/draw/Bitmap.h"

namespace Tovalen::PictureFiles {

// A glyph such as "🐺", as large as it comes; empty when the set lacks it.
Bitmap ReadGlyph(std::string_view glyph);

bool HasSilhouette(std::string_view name);

// In white, for a square of `size` pixels.
Bitmap ReadSilhouette(std::string_view name, int size);

}  // namespace Tovalen::PictureFiles

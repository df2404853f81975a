// Lays colours and pictures over pixels in memory: the inner loops of a PixelScreen.
#pragma once

#include "engine/draw/PixelPicture.h"

namespace Tovalen {

// Rows of pixels, wherever they lie.
struct PixelRows {
  uint32_t* First = nullptr;
  int Length = 0;  // from one row to the next

  uint32_t* Row(int y) const { return First + static_cast<size_t>(y) * Length; }
  friend bool operator==(const PixelRows&, const PixelRows&) = default;
};

// Each draws within `part` only, which a straight picture must fill. `corner` is where the picture's upper left corner comes;
// `right` and `down` are the ways from one of its pixels to the next.
void LayColor(const PixelRows& pixels, Color color, const Area& part);
void LayStraight(const PixelRows& pixels, const PixelPicture& picture, Vec2 corner, Color tint, const Area& part);
void LayTurned(const PixelRows& pixels, const PixelPicture& picture, Vec2 corner, Vec2 right, Vec2 down, Color tint,
               const Area& part);

}  // namespace Tovalen

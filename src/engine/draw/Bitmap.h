// Pixels in memory: what boxes, letters and pictures are made of before they become textures.
#pragma once

#include "engine/draw/Shapes.h"

namespace Tovalen {

// A small picture whose colours are multiplied with their alpha, since only such pixels can be laid over one another
// and resized without dark rims.
class Bitmap {
 public:
  Bitmap() = default;
  Bitmap(int width, int height) : Width(width), Height(height), Pixels(static_cast<size_t>(width) * height) {}

  uint32_t* Row(int y) { return Pixels.data() + static_cast<size_t>(y) * Width; }
  const uint32_t* Row(int y) const { return Pixels.data() + static_cast<size_t>(y) * Width; }

  // Lays another one over this, resized to `size` about `center`, turned clockwise and perhaps mirrored.
  void Draw(const Bitmap& source, Vec2 center, Vec2 size, float degrees = 0, bool mirror = false);

  // Only the part that shows something; `left` and `top` of it are cut off. It can get a transparent frame. A large picture that
  // has it already isn't copied.
  Bitmap Cropped(int& left, int& top, int frame = 0) &&;

  // Lays another one over this, pixel on pixel.
  void Lay(const Bitmap& source, int left = 0, int top = 0);

  void Multiply(Color tint);
  void Multiply(Color top, Color bottom);  // running down over the rows that show something

  void TurnHue(float degrees);
  void Shade(float light, float rich);  // times as bright, times as colourful

  // Makes the rim of a shape, soft after it grew so many times, one pixel wide again.
  void SharpenRim(float growth);

  // Takes the colours away and darkens what is left: a thing that isn't owned yet.
  void MakeGrey();
  void MakeWhite();

  // The same pixels with plain colours, as textures want them.
  std::vector<uint32_t> Unmultiplied() const;

  int Width = 0, Height = 0;
  std::vector<uint32_t> Pixels;  // 0xAARRGGBB
};

uint32_t Premultiplied(Color color);

// A share from 0 to 1 as one of 0 to 255.
inline uint32_t Part(float share) {
  return static_cast<uint32_t>(share * 255 + 0.5f);
}

// Each channel times part / 255, two channels at a time.
inline uint32_t Scale(uint32_t color, uint32_t part) {
  const uint32_t odd = (color >> 8 & 0xff00ff) * part + 0x800080;
  const uint32_t even = (color & 0xff00ff) * part + 0x800080;
  return ((odd + (odd >> 8 & 0xff00ff)) & 0xff00ff00) | ((even + (even >> 8 & 0xff00ff)) >> 8 & 0xff00ff);
}

// `color` times `part` (0 to 255) over `below`.
inline uint32_t Over(uint32_t below, uint32_t color, uint32_t part = 255) {
  const uint32_t above = part == 255 ? color : Scale(color, part);
  return above + Scale(below, 255 - (above >> 24));
}

// A box of the given size in pixels; the style's lengths are pixels too. Shadow and glow need a margin on all sides.
Bitmap DrawBox(int width, int height, const BoxStyle& style);
int BoxMargin(const BoxStyle& style);

// Glow, rays, ring, sector or sweep; again, lengths are pixels.
Bitmap DrawShape(int width, int height, const ShapeStyle& style);

Bitmap DrawEllipse(int width, int height, Color color);

}  // namespace Tovalen

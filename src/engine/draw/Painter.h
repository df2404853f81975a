// What can be drawn: filled boxes, texts, pictures. Everything is given in canvas pixels, y downwards; the painter
// turns them into the pixels of the window or of a picture file.
#pragma once

#include "engine/draw/Shapes.h"

namespace Tovalen {

struct Figure;

// How a kept picture is laid on the others.
struct KeptLook {
  Color Tint;
  const Figure* Within = nullptr;  // only what lies in it is seen; the picture's name must stand for it, too
  bool IsLight = false;  // nothing in it has an edge that must be sharp: a large one is made half as fine
};

class Painter {
 public:
  virtual ~Painter() = default;

  virtual void Clear(Color color) = 0;

  // A plain rectangle, and a vertical gradient.
  virtual void Fill(const Rect& rect, Color color) = 0;
  virtual void Gradient(const Rect& rect, Color top, Color bottom) = 0;
  virtual void Ellipse(const Rect& rect, Color color) = 0;

  // A rounded box with all that its style has. `part` shows only its left share: gauges.
  virtual void Box(const Rect& rect, const BoxStyle& style, float part = 1) = 0;

  // What lies in a rectangle and never changes is drawn once and kept as one picture. Its name stands for all that it
  // depends on, apart from its size.
  virtual void Kept(std::string_view name, const Rect& rect, const std::function<void(Painter&)>& draw,
                    const KeptLook& look = {}) {
    static_cast<void>(name), static_cast<void>(rect), static_cast<void>(look);
    draw(*this);
  }

  // What belongs together appears as a whole: while pictures for it are being made it looks as it did in the last frame, or
  // isn't there yet. While the view zooms, pictures are stretched instead of made in each size.
  virtual void Part(const void* whose, const std::function<void()>& draw, bool isZooming = false) {
    static_cast<void>(whose), static_cast<void>(isZooming);
    draw();
  }
  // Draws a part as it was in the last frame; false when it wasn't there.
  virtual bool Repeat(const void*) { return false; }

  // Glow, rays, ring, sector or sweep, as large as the rectangle.
  virtual void Shape(const Rect&, const ShapeStyle&) {}

  // A free shape, whose own (0, 0) comes to a place.
  virtual void Shape(Vec2, const Figure&) {}

  // A straight bar between two points, with round ends.
  void Line(Vec2 from, Vec2 to, float width, Color color);

  // The part of the canvas plane that can be seen: more than the canvas where the window has other proportions.
  virtual Rect Seen() const { return {0, 0, CanvasWidth, CanvasHeight()}; }

  // What ends with the canvas goes on to the end of what can be seen.
  Rect BeyondCanvas(const Rect& rect) const;

  // A named picture, kept in proportion and centred in the rectangle. A name without a mapping shows a plain tile.
  virtual void Picture(std::string_view name, const Rect& rect, const PictureLook& look = {}) = 0;

  // A text with size and colour tags, set in the rectangle. `visible` limits how many characters are shown.
  virtual void Text(std::string_view text, const Rect& rect, const TextStyle& style, int visible = -1) = 0;

  // Nested states; each Push ends with Pop. A transform scales and turns about a point, then moves.
  virtual void PushClip(const Rect& rect) = 0;
  virtual void PushAlpha(float alpha) = 0;
  virtual void PushTransform(Vec2 about, Vec2 scale, float degrees, Vec2 move) = 0;
  virtual void Pop() = 0;
};

// How large a text comes out, needed before anything is drawn: layouts ask it.
struct TextSize {
  float Width = 0;
  float Height = 0;
  int Characters = 0;
};
TextSize MeasureText(std::string_view text, const TextStyle& style, float maxWidth = 0);

// Chinese characters look different in each country. "en", "ko", "ja", "vi", "zh-Hans" or "zh-Hant".
void SetTextLanguage(std::string_view code);

}  // namespace Tovalen

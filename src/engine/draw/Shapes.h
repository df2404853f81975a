// The plain values that describe what is drawn.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

// What everything is drawn on, in pixels of its own.
constexpr float CanvasWidth = 1080, CanvasHeight = 1920;

struct Color {
  uint8_t R = 255, G = 255, B = 255, A = 255;

  // "#rrggbb", "#rrggbbaa", the short "#rgb" and "#rgba", or a plain name such as "red"; opaque white when the text is
  // no colour.
  static Color Parse(std::string_view text);
  static std::optional<Color> TryParse(std::string_view text);
  Color WithAlpha(float alpha) const { return {R, G, B, static_cast<uint8_t>(A * std::clamp(alpha, 0.f, 1.f) + 0.5f)}; }
  friend bool operator==(const Color&, const Color&) = default;
};

struct Rect {
  float X = 0, Y = 0, W = 0, H = 0;

  bool Contains(Vec2 point) const { return point.X >= X && point.Y >= Y && point.X < X + W && point.Y < Y + H; }
  Vec2 Center() const { return {X + W / 2, Y + H / 2}; }
  Rect Inset(float by) const { return {X + by, Y + by, W - 2 * by, H - 2 * by}; }
  friend bool operator==(const Rect&, const Rect&) = default;
};

struct BoxStyle {
  Color Top, Bottom;  // fill, a vertical gradient
  Color Border{0, 0, 0, 0};
  float BorderWidth = 0;
  float Corner = 0;
  Color UpperEdge{0, 0, 0, 0};  // a light line inside the border at the top
  Color LowerEdge{0, 0, 0, 0};  // the dark foot below the box: a pressed button sinks by its height
  float LowerEdgeHeight = 0;
  friend bool operator==(const BoxStyle&, const BoxStyle&) = default;
};

enum class AlignX : uint8_t { Left, Center, Right };
enum class AlignY : uint8_t { Top, Middle, Bottom };

struct TextStyle {
  float Size = 34;
  Color Tint;
  bool Bold = true;
  Color Outline{0, 0, 0, 0};
  float OutlineWidth = 0;
  AlignX Horizontal = AlignX::Left;
  AlignY Vertical = AlignY::Top;
  bool Wrap = true;  // breaks lines at the width of the rectangle
  bool Shrink = false;  // a text that is too wide gets smaller instead of cut
  float LineHeight = 1.2f;  // in sizes
};

struct PictureLook {
  Color Tint;  // multiplied; grey for what can't be used
  bool Grey = false;  // without its colours: what isn't owned yet
  float Turn = 0;  // degrees, clockwise
  bool Mirror = false;
  bool White = false;  // only its outline: what was just hit
  bool Bare = false;  // without its ink line: scenery, sparks
};

}  // namespace Tovalen

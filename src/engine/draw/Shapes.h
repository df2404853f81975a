// The plain values that describe what is drawn.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

// What everything is drawn on, in pixels of its own: as long as the phone or window that shows it, within these bounds.
// Layouts follow when it changes; who reckons with its height asks each time.
constexpr float CanvasWidth = 1080, ShortestCanvas = 1920, LongestCanvas = 2400;
float CanvasHeight();
void FitCanvas(int width, int height);  // to the shape of what it is shown on

struct Color {
  uint8_t R = 255, G = 255, B = 255, A = 255;

  // "#rrggbb", "#rrggbbaa", the short "#rgb" and "#rgba", or a plain name such as "red"; opaque white when the text is
  // no colour.
  static Color Parse(std::string_view text);
  static std::optional<Color> TryParse(std::string_view text);
  Color WithAlpha(float alpha) const { return {R, G, B, static_cast<uint8_t>(A * std::clamp(alpha, 0.f, 1.f) + 0.5f)}; }
  friend bool operator==(const Color&, const Color&) = default;
};

constexpr Color Ink{0x1a, 0x14, 0x36};  // the line around every box, picture and large text

struct Rect {
  float X = 0, Y = 0, W = 0, H = 0;

  bool Contains(Vec2 point) const { return point.X >= X && point.Y >= Y && point.X < X + W && point.Y < Y + H; }
  Vec2 Center() const { return {X + W / 2, Y + H / 2}; }
  Rect Inset(float by) const { return {X + by, Y + by, W - 2 * by, H - 2 * by}; }
  // The smallest that holds both; what has no size counts for nothing.
  Rect With(const Rect& other) const {
    if (W <= 0 || H <= 0) return other;
    if (other.W <= 0 || other.H <= 0) return *this;
    const float left = std::min(X, other.X), top = std::min(Y, other.Y);
    return {left, top, std::max(X + W, other.X + other.W) - left, std::max(Y + H, other.Y + other.H) - top};
  }
  Rect Common(const Rect& other) const {
    const float left = std::max(X, other.X), top = std::max(Y, other.Y);
    return {left, top, std::min(X + W, other.X + other.W) - left, std::min(Y + H, other.Y + other.H) - top};
  }
  friend bool operator==(const Rect&, const Rect&) = default;
};

// The radii of a box's corners; one number for all four.
struct Corners {
  float TopLeft = 0, TopRight = 0, BottomRight = 0, BottomLeft = 0;

  Corners() = default;
  Corners(float all) : Corners(all, all, all, all) {}
  Corners(float topLeft, float topRight, float bottomRight, float bottomLeft)
      : TopLeft(topLeft), TopRight(topRight), BottomRight(bottomRight), BottomLeft(bottomLeft) {}

  // None larger than `most`, all moved inwards by `inset`.
  Corners Within(float most, float inset = 0) const {
    const auto fit = [=](float corner) { return std::max(0.f, std::min(corner, most) - inset); };
    return {fit(TopLeft), fit(TopRight), fit(BottomRight), fit(BottomLeft)};
  }
  friend bool operator==(const Corners&, const Corners&) = default;
};

// Everything but shadow and glow lies inside the box, from the border inwards: rim, light upper edge, dark foot, fill.
struct BoxStyle {
  Color Top, Bottom;  // fill, a vertical gradient
  Color Border{0, 0, 0, 0};
  float BorderWidth = 0;
  Corners Corner;
  Color UpperEdge{0, 0, 0, 0};
  float UpperEdgeHeight = 0;
  Color LowerEdge{0, 0, 0, 0};  // the foot: a pressed button sinks onto it
  float LowerEdgeHeight = 0;
  Color Rim{0, 0, 0, 0};  // a ring inside the border
  float RimWidth = 0;
  Color Heart{0, 0, 0, 0};  // a light in the middle
  Color Beams{0, 0, 0, 0};  // rays from the middle
  Color Shadow{0, 0, 0, 0};
  float ShadowHeight = 0;  // below the box
  Color Glow{0, 0, 0, 0};
  float GlowWidth = 0;  // all around
  friend bool operator==(const BoxStyle&, const BoxStyle&) = default;
};

// Shapes of light and diagrams. Angles are degrees, clockwise from the top.
struct ShapeStyle {
  enum Kind : uint8_t { Glow, Rays, Ring, Sector, Sweep };
  Kind What = Glow;
  Color Tint;  // in the middle
  Color Edge{0, 0, 0, 0};  // of a glow, what its colour becomes at the edge
  float Width = 6;  // of a ring, and of a sweep where it ends
  int Count = 12;  // of rays
  float From = 0, To = 360;
  float Turn = 0;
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
  bool Shrink = false;  // a text without enough room gets smaller, down to SmallestText, then it is cut
  float LineHeight = 1.2f;  // in sizes
  Color Foot{0, 0, 0, 0};  // the letters' colour at their foot, where it is another one
};

// Nobody can read less on a phone: a text that has no room takes a second line, then it is cut.
constexpr float SmallestText = 28;

struct PictureLook {
  Color Tint;  // multiplied; grey for what can't be used
  bool Grey = false;  // without its colours: what isn't owned yet
  float Turn = 0;  // degrees, clockwise
  bool Mirror = false;
  bool White = false;  // only its outline: what was just hit
  bool Asleep = false;  // with closed eyes
  bool Bare = false;  // without its ink line: scenery, sparks
  float Hue = 0;  // degrees by which its colours turn
  float Light = 1, Rich = 1;  // times as bright, times as colourful; its ink line stays
};

}  // namespace Tovalen

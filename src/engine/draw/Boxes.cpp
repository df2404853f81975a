// Boxes and shapes of light as pixels.
#include "engine/draw/Bitmap.h"
#include "engine/draw/Painter.h"

namespace Tovalen {
namespace {

constexpr float HeartHeight = 0.4f;  // of the light in a box, from its top
constexpr float HeartReach = 0.62f;  // in distances from there to the farthest corner
constexpr int BeamCount = 12;

Color Mix(Color a, Color b, float share) {
  share = std::clamp(share, 0.f, 1.f);
  const auto mix = [share](uint8_t x, uint8_t y) { return static_cast<uint8_t>(x + (y - x) * share + 0.5f); };
  return {mix(a.R, b.R), mix(a.G, b.G), mix(a.B, b.B), mix(a.A, b.A)};
}

// How much of a pixel lies in a rounded rectangle, from the distance of its middle to the edge.
struct RoundRect {
  Rect Area;
  Corners Corner;

  float Distance(float x, float y) const {  // positive: outside
    const float right = x - Area.X - Area.W / 2, down = y - Area.Y - Area.H / 2;
    const float corner = down < 0 ? (right < 0 ? Corner.TopLeft : Corner.TopRight)
                                  : (right < 0 ? Corner.BottomLeft : Corner.BottomRight);
    const float dx = std::abs(right) - Area.W / 2 + corner, dy = std::abs(down) - Area.H / 2 + corner;
    return std::hypot(std::max(dx, 0.f), std::max(dy, 0.f)) + std::min(std::max(dx, dy), 0.f) - corner;
  }
  float Cover(float x, float y) const { return std::clamp(0.5f - Distance(x, y), 0.f, 1.f); }
  RoundRect Inset(float by) const { return {Area.Inset(by), Corner.Within(1e9f, by)}; }
  RoundRect Lower(float by) const { return {{Area.X, Area.Y + by, Area.W, Area.H}, Corner}; }
};

// A share of light: whole in the middle, none at the end.
Color Faded(Color color, float share) {
  return color.WithAlpha(std::clamp(share, 0.f, 1.f));
}

// Angle clockwise from the top, 0 to 360.
float AngleOf(float x, float y) {
  const float angle = std::atan2(x, -y) * 180 / 3.14159265f;
  return angle < 0 ? angle + 360 : angle;
}

// Light and dark stripes around a point; 0 to 1, softer where they are narrower than a pixel.
float Stripe(float x, float y, int count, float turn) {
  const float period = 360.f / static_cast<float>(count);
  const float at = std::fmod(AngleOf(x, y) - turn + 720, period);
  const float pixel = 60 / std::max(1.f, std::hypot(x, y));  // degrees
  const float edge = std::min({std::abs(at), std::abs(at - period / 2), std::abs(at - period)});
  const float inside = at < period / 2 ? edge : -edge;
  return std::clamp(0.5f + inside / pixel, 0.f, 1.f);
}

class BoxPixels {
 public:
  BoxPixels(int width, int height, const BoxStyle& style)
      : style(style), outer{{0, 0, static_cast<float>(width), static_cast<float>(height)}, {}} {
    outer.Corner = style.Corner.Within(std::min(outer.Area.W, outer.Area.H) / 2);
    inner = outer.Inset(style.BorderWidth);
    core = inner.Inset(style.RimWidth);
    belowEdge = core.Lower(style.UpperEdgeHeight);
    aboveFoot = core.Lower(-style.LowerEdgeHeight);
    const Rect& area = inner.Area;
    heart = {area.X + area.W / 2, area.Y + area.H * HeartHeight};
    heartReach = HeartReach * std::hypot(area.W / 2, area.H * (1 - HeartHeight));
    hasInside = style.Heart.A || style.Beams.A;
  }

  bool IsEvenAcross() const { return !hasInside; }

  uint32_t At(float x, float y) const {
    const float whole = outer.Cover(x, y);
    const float inside = style.BorderWidth > 0 ? inner.Cover(x, y) : whole;
    const uint32_t wholePart = Part(whole), insidePart = std::min(Part(inside), wholePart);
    uint32_t pixel = wholePart < 255 ? Over(0, Around(x, y), 255 - wholePart) : 0;
    if (insidePart < wholePart) pixel += Over(0, Premultiplied(style.Border), wholePart - insidePart);
    if (insidePart > 0) pixel += Over(0, Inside(x, y), insidePart);
    return pixel;
  }

 private:
  uint32_t Around(float x, float y) const {
    uint32_t pixel = 0;
    const float share = style.GlowWidth > 0 ? 1 - std::max(0.f, outer.Distance(x, y)) / style.GlowWidth : 0;
    if (share > 0) pixel = Premultiplied(Faded(style.Glow, share * share * (3 - 2 * share)));
    if (style.ShadowHeight <= 0) return pixel;
    return Over(pixel, Premultiplied(style.Shadow), Part(outer.Lower(style.ShadowHeight).Cover(x, y)));
  }

  uint32_t Inside(float x, float y) const {
    const Rect& area = inner.Area;
    uint32_t pixel = Premultiplied(Mix(style.Top, style.Bottom, (y - area.Y) / std::max(area.H, 1.f)));
    if (style.Heart.A) {
      const float away = std::hypot(x - heart.X, y - heart.Y) / heartReach;
      pixel = Over(pixel, Premultiplied(Faded(style.Heart, 1 - away)));
    }
    if (style.Beams.A) {
      const float right = x - area.X - area.W / 2, down = y - area.Y - area.H / 2;
      const float away = std::hypot(right, down) / (std::min(area.W, area.H) / 2);
      const float light = std::clamp((1.1f - away) / 0.9f, 0.f, 1.f) * Stripe(right, down, BeamCount, 0);
      pixel = Over(pixel, Premultiplied(Faded(style.Beams, light)));
    }
    if (style.LowerEdgeHeight > 0) {
      pixel = Over(pixel, Premultiplied(style.LowerEdge), Part(1 - aboveFoot.Cover(x, y)));
    }
    if (style.UpperEdgeHeight > 0) {
      pixel = Over(pixel, Premultiplied(style.UpperEdge), Part(1 - belowEdge.Cover(x, y)));
    }
    if (style.RimWidth > 0) pixel = Over(pixel, Premultiplied(style.Rim), Part(1 - core.Cover(x, y)));
    return pixel;
  }

  const BoxStyle& style;
  RoundRect outer, inner, core, belowEdge, aboveFoot;
  Vec2 heart;
  float heartReach = 1;
  bool hasInside = false;
};

float ShapeLight(const ShapeStyle& style, float x, float y, float width, float height) {
  if (style.What == ShapeStyle::Ring || style.What == ShapeStyle::Sweep) {  // their middle and their corners are empty
    const float apart = x * x + y * y, outer = std::max(width, height) / 2 + 2;
    const float inner = std::max(0.f, std::min(width, height) / 2 - std::max(style.Width, 1.f) - 2);
    if (apart > outer * outer || apart < inner * inner) return 0;
  }
  const float away = std::hypot(x / width, y / height) * 2;  // 1 at the edge
  const float radius = std::hypot(x, y) / std::max(away, 0.001f), toEdge = (1 - away) * radius;
  const float inDisc = std::clamp(0.5f + toEdge, 0.f, 1.f);
  switch (style.What) {
    case ShapeStyle::Glow:
      return std::max(0.f, 1 - away);
    case ShapeStyle::Rays:
      return std::clamp((1 - away) / 0.9f, 0.f, 1.f) * Stripe(x, y, style.Count, style.From);
    case ShapeStyle::Ring:
      return inDisc * std::clamp(0.5f + style.Width - toEdge, 0.f, 1.f);
    case ShapeStyle::Sector: {
      if (style.To - style.From >= 360) return inDisc;
      const float span = style.To - style.From, at = std::fmod(AngleOf(x, y) - style.From + 720, 360.f);
      const float pixel = 60 / std::max(1.f, std::hypot(x, y));
      const float inside = at <= span ? std::min(at, span - at) : -std::min(at - span, 360 - at);
      return inDisc * std::clamp(0.5f + inside / pixel, 0.f, 1.f);
    }
    case ShapeStyle::Sweep: {  // what a blade leaves behind: thin and faint where it came from
      if (inDisc <= 0 || toEdge >= std::max(style.Width, 1.f)) return 0;  // most of it, and the rest takes long
      const float at = std::fmod(AngleOf(x, y) - style.From + 720, 360.f) / std::max(style.To - style.From, 1.f);
      if (at > 1) return 0;
      const float inwards = toEdge / std::max(style.Width * at, 1.f);
      return inDisc * std::clamp(2 - 2 * inwards, 0.f, 1.f) * at;
    }
  }
  return 0;
}

}  // namespace

int BoxMargin(const BoxStyle& style) {
  return static_cast<int>(std::ceil(std::max(style.ShadowHeight, style.GlowWidth)));
}

Bitmap DrawBox(int width, int height, const BoxStyle& style) {
  const int margin = BoxMargin(style);
  const BoxPixels pixels(width, height, style);
  Bitmap box(width + 2 * margin, height + 2 * margin);
  // Between the corners a row has one colour, unless light lies in the box.
  const Corners& corner = style.Corner;
  const float widest = std::max({corner.TopLeft, corner.TopRight, corner.BottomRight, corner.BottomLeft});
  const float edges = std::max(widest, style.BorderWidth + style.RimWidth) + 2;
  const int side = pixels.IsEvenAcross() ? std::min(width / 2, static_cast<int>(edges)) : width;
  for (int y = 0; y < box.Height; ++y) {
    uint32_t* row = box.Row(y);
    const float py = static_cast<float>(y - margin) + 0.5f;
    const auto draw = [&](int from, int to) {
      for (int x = from; x < to; ++x) row[x] = pixels.At(static_cast<float>(x - margin) + 0.5f, py);
    };
    if (2 * side >= width) {
      draw(0, box.Width);
      continue;
    }
    draw(0, margin + side + 1);
    std::fill(row + margin + side + 1, row + margin + width - side, row[margin + side]);
    draw(margin + width - side, box.Width);
  }
  return box;
}

Bitmap DrawShape(int width, int height, const ShapeStyle& style) {
  Bitmap shape(width, height);
  const float w = static_cast<float>(width), h = static_cast<float>(height);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const float px = static_cast<float>(x) + 0.5f - w / 2, py = static_cast<float>(y) + 0.5f - h / 2;
      const float light = ShapeLight(style, px, py, w, h);
      if (light <= 0) continue;
      const Color color = style.Edge.A ? Mix(style.Edge, style.Tint, light) : style.Tint;
      shape.Row(y)[x] = Premultiplied(Faded(color, light));
    }
  }
  return shape;
}

Rect Painter::BeyondCanvas(const Rect& rect) const {
  const Rect seen = Seen();
  const float left = rect.X <= 0 ? seen.X : rect.X, top = rect.Y <= 0 ? seen.Y : rect.Y;
  const float right = rect.X + rect.W >= CanvasWidth ? seen.X + seen.W : rect.X + rect.W;
  const float bottom = rect.Y + rect.H >= CanvasHeight() ? seen.Y + seen.H : rect.Y + rect.H;
  return {left, top, right - left, bottom - top};
}

void Painter::Line(Vec2 from, Vec2 to, float width, Color color) {
  const Vec2 middle = (from + to) / 2, along = to - from;
  BoxStyle bar{color, color};
  bar.Corner = width / 2;
  PushTransform(middle, {1, 1}, std::atan2(along.Y, along.X) * 180 / 3.14159265f, {});
  const float length = along.Length() + width;
  Box({middle.X - length / 2, middle.Y - width / 2, length, width}, bar);
  Pop();
}

}  // namespace Tovalen

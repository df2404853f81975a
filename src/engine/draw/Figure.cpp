#include "engine/draw/Figure.h"

namespace Tovalen {
namespace {

constexpr int rowsAtOnce = 64;  // of a large figure, whose cover takes more memory than its picture

// How much of each pixel lies in an outline, or on a line: of some rows of a picture.
class Cover {
 public:
  Cover(int width, int top, int bottom)
      : width(width),
        top(top),
        bottom(bottom),
        parts(static_cast<size_t>(width + 2) * static_cast<size_t>(bottom - top)) {}

  float At(int x, int y) const { return x < 0 || y < top || x >= width || y >= bottom ? 0 : parts[Index(x, y)]; }

  // Each edge adds to all pixels at its right; what a closed outline holds is left with 1 then.
  void Fill(const std::vector<Vec2>& points) {
    for (size_t i = 0; i < points.size(); ++i) AddEdge(points[i], points[(i + 1) % points.size()]);
    for (int y = top; y < bottom; ++y) {
      float sum = 0;
      for (int x = 0; x < width; ++x) {
        float& part = parts[Index(x, y)];
        sum += part;
        part = std::min(std::abs(sum), 1.f);
      }
    }
  }

  void Stroke(const std::vector<Vec2>& points, bool isOpen, float lineWidth) {
    const size_t count = points.size() - (isOpen ? 1 : 0);
    for (size_t i = 0; i < count; ++i) AddBar(points[i], points[(i + 1) % points.size()], lineWidth / 2);
  }

 private:
  size_t Index(int x, int y) const { return static_cast<size_t>(y - top) * static_cast<size_t>(width + 2) + x; }

  void AddEdge(Vec2 from, Vec2 to) {
    if (from.Y == to.Y) return;
    const float way = from.Y < to.Y ? 1.f : -1.f;
    if (way < 0) std::swap(from, to);
    const float slope = (to.X - from.X) / (to.Y - from.Y);
    const int last = std::min(bottom, static_cast<int>(std::ceil(to.Y)));
    for (int y = std::max(top, static_cast<int>(from.Y)); y < last; ++y) {
      const float high = std::max(from.Y, static_cast<float>(y)), low = std::min(to.Y, static_cast<float>(y + 1));
      const float share = way * (low - high);
      float left = from.X + (high - from.Y) * slope, right = from.X + (low - from.Y) * slope;
      if (left > right) std::swap(left, right);
      left = std::clamp(left, 0.f, static_cast<float>(width));
      right = std::clamp(right, left, static_cast<float>(width));
      AddRow(y, left, right, share);
    }
  }

  // An edge that crosses a row between two places: the pixels that it crosses get their parts, the next one the rest.
  void AddRow(int y, float left, float right, float share) {
    const int first = static_cast<int>(left), last = static_cast<int>(right);
    float given = 0;
    for (int x = first; x <= last; ++x) {
      const float from = std::max(left, static_cast<float>(x)), to = std::min(right, static_cast<float>(x + 1));
      const float crossed = right > left ? (to - from) / (right - left) : 1;
      // Of what was crossed before, the whole pixel lies at its right; of what is crossed here, the part after it.
      const float before = right > left ? (from - left) / (right - left) : 0;
      const float covered = share * (before + crossed * (static_cast<float>(x + 1) - (from + to) / 2));
      parts[Index(x, y)] += covered - given;
      given = covered;
    }
    parts[Index(last + 1, y)] += share - given;
  }

  void AddBar(Vec2 from, Vec2 to, float half) {
    const float reach = half + 1;
    const int left = std::max(0, static_cast<int>(std::min(from.X, to.X) - reach));
    const int right = std::min(width - 1, static_cast<int>(std::max(from.X, to.X) + reach));
    const int first = std::max(top, static_cast<int>(std::min(from.Y, to.Y) - reach));
    const int last = std::min(bottom - 1, static_cast<int>(std::max(from.Y, to.Y) + reach));
    const Vec2 along = to - from;
    const float length = std::max(along.X * along.X + along.Y * along.Y, 1e-6f);
    for (int y = first; y <= last; ++y) {
      for (int x = left; x <= right; ++x) {
        const Vec2 away = Vec2{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f} - from;
        const float at = std::clamp((away.X * along.X + away.Y * along.Y) / length, 0.f, 1.f);
        float& part = parts[Index(x, y)];
        part = std::max(part, std::clamp(half + 0.5f - (away - along * at).Length(), 0.f, 1.f));
      }
    }
  }

  int width, top, bottom;
  std::vector<float> parts;
};

// The colours of a figure at any place.
class Paint {
 public:
  Paint(const Figure& figure, const Rect& room) : running(figure.Running), middle(room.Center()) {
    const Vec2 half{std::max(room.W / 2, 0.01f), std::max(room.H / 2, 0.01f)};
    if (running == Figure::Straight) {
      const float angle = Radians(figure.Way), sine = std::sin(angle), cosine = std::cos(angle);
      const float length = 2 * (std::abs(half.X * sine) + std::abs(half.Y * cosine));
      scale = {sine / length, -cosine / length};
    } else if (running == Figure::Outwards) {
      scale = {1 / half.X, 1 / half.Y};
    } else {
      constexpr Vec2 light{0.38f, 0.3f};  // of the size
      middle = {room.X + room.W * light.X, room.Y + room.H * light.Y};
      const float reach = std::hypot(room.W * (1 - light.X), room.H * (1 - light.Y));
      scale = {1 / std::max(reach, 0.01f), 1 / std::max(reach, 0.01f)};
    }
    for (size_t i = 0; i < tones.size(); ++i) {
      tones[i] = ToneAt(figure.Colors, static_cast<float>(i) / static_cast<float>(tones.size() - 1));
    }
  }

  uint32_t At(float x, float y) const {
    const float right = (x - middle.X) * scale.X, down = (y - middle.Y) * scale.Y;
    const float at = running == Figure::Straight ? right + down + 0.5f : std::sqrt(right * right + down * down);
    return tones[static_cast<size_t>(std::clamp(at, 0.f, 1.f) * static_cast<float>(tones.size() - 1) + 0.5f)];
  }

 private:
  static uint32_t ToneAt(const std::vector<Figure::Stop>& stops, float at) {
    size_t next = 0;
    while (next < stops.size() && stops[next].At < at) ++next;
    if (next == 0) return Premultiplied(stops.front().Tint);
    if (next == stops.size()) return Premultiplied(stops.back().Tint);
    const Figure::Stop &from = stops[next - 1], &to = stops[next];
    const uint32_t a = Premultiplied(from.Tint), b = Premultiplied(to.Tint);
    const float share = (at - from.At) / std::max(to.At - from.At, 1e-6f);
    uint32_t mixed = 0;
    for (int shift = 0; shift < 32; shift += 8) {
      const float x = static_cast<float>(a >> shift & 255), y = static_cast<float>(b >> shift & 255);
      mixed |= static_cast<uint32_t>(x + (y - x) * share + 0.5f) << shift;
    }
    return mixed;
  }

  Figure::Run running;
  Vec2 middle, scale;
  std::array<uint32_t, 512> tones{};
};

std::vector<Vec2> Pixels(const std::vector<Vec2>& points, float detail, Vec2 origin) {
  std::vector<Vec2> pixels;
  for (const Vec2 point : points) pixels.push_back(point * detail + origin);
  return pixels;
}

// So many steps that no corner shows.
int StepsFor(float radius, float degrees) {
  return std::clamp(static_cast<int>(std::sqrt(std::abs(radius)) * std::abs(degrees) / 45), 2, 180);
}

void AddArc(std::vector<Vec2>& points, Vec2 middle, Vec2 radius, float from, float to) {
  const int steps = StepsFor(std::max(radius.X, radius.Y), to - from);
  for (int i = 0; i <= steps; ++i) {
    const float angle = Radians(from + (to - from) * static_cast<float>(i) / static_cast<float>(steps));
    points.push_back(middle + Vec2{std::sin(angle) * radius.X, -std::cos(angle) * radius.Y});
  }
}

}  // namespace

std::vector<Vec2> BoxOutline(const Rect& rect, const std::array<Vec2, 4>& corners) {
  std::vector<Vec2> points;
  for (int i = 0; i < 4; ++i) {
    const bool isRight = i == 1 || i == 2, isLow = i >= 2;
    const Vec2 corner{rect.X + (isRight ? rect.W : 0), rect.Y + (isLow ? rect.H : 0)};
    const Vec2 radius{std::clamp(corners[i].X, 0.f, rect.W / 2), std::clamp(corners[i].Y, 0.f, rect.H)};
    if (radius.X <= 0 || radius.Y <= 0) {
      points.push_back(corner);
      continue;
    }
    const Vec2 middle = corner + Vec2{isRight ? -radius.X : radius.X, isLow ? -radius.Y : radius.Y};
    AddArc(points, middle, radius, static_cast<float>(i) * 90 - 90, static_cast<float>(i) * 90);
  }
  return points;
}

std::vector<Vec2> DiscOutline(const Rect& rect) {
  std::vector<Vec2> points;
  AddArc(points, rect.Center(), {rect.W / 2, rect.H / 2}, 0, 360);
  points.pop_back();
  return points;
}

std::vector<Vec2> SectorOutline(Vec2 middle, float radius, float hole, float from, float to) {
  std::vector<Vec2> points;
  AddArc(points, middle, {radius, radius}, from, to);
  if (hole > 0) AddArc(points, middle, {hole, hole}, to, from);
  if (hole <= 0 && to - from < 360) points.push_back(middle);
  return points;
}

std::vector<Vec2> RaysOutline(float radius, int count, float from) {
  std::vector<Vec2> points;
  const float width = 180 / static_cast<float>(std::max(count, 1));
  for (int i = 0; i < count; ++i) {
    points.push_back({});
    const float angle = from + 2 * width * static_cast<float>(i);
    AddArc(points, {}, {radius, radius}, angle, angle + width);
  }
  return points;
}

std::vector<Vec2> Smooth(const std::vector<Vec2>& points, bool isOpen) {
  constexpr int steps = 12;
  const int count = static_cast<int>(points.size());
  if (count < 3) return points;
  const auto at = [&](int i) { return points[isOpen ? std::clamp(i, 0, count - 1) : (i + count) % count]; };
  std::vector<Vec2> smooth;
  for (int i = 0; i < (isOpen ? count - 1 : count); ++i) {
    const Vec2 before = at(i - 1), from = at(i), to = at(i + 1), after = at(i + 2);
    if (from == to) continue;  // a corner
    for (int step = 0; step < steps; ++step) {
      const float t = static_cast<float>(step) / steps, tt = t * t, ttt = tt * t;
      smooth.push_back((from * 2 + (to - before) * t + (before * 2 - from * 5 + to * 4 - after) * tt +
                        (from * 3 - before - to * 3 + after) * ttt) /
                       2);
    }
  }
  if (isOpen) smooth.push_back(points.back());
  return smooth;
}

Rect BoundsOf(const std::vector<Vec2>& points) {
  if (points.empty()) return {};
  Vec2 low = points[0], high = points[0];
  for (const Vec2 point : points) {
    low = {std::min(low.X, point.X), std::min(low.Y, point.Y)};
    high = {std::max(high.X, point.X), std::max(high.Y, point.Y)};
  }
  return {low.X, low.Y, high.X - low.X, high.Y - low.Y};
}

Rect ReachOf(const Figure& figure) {
  Rect reach = BoundsOf(figure.Outline).Inset(-figure.LineWidth / 2);
  reach.H += figure.Shadow.Height;
  return reach;
}

Bitmap DrawFigure(const Figure& figure, float detail, const Rect& seen, Vec2& origin) {
  const Rect reach = ReachOf(figure).Common(seen);
  if (reach.W <= 0 || reach.H <= 0) return {};
  origin = {1 - std::floor(reach.X * detail), 1 - std::floor(reach.Y * detail)};
  Bitmap pixels(static_cast<int>(std::ceil((reach.X + reach.W) * detail + origin.X)) + 1,
                static_cast<int>(std::ceil((reach.Y + reach.H) * detail + origin.Y)) + 1);
  const std::vector<Vec2> outline = Pixels(figure.Outline, detail, origin);
  std::optional<Paint> paint;
  const Rect room = figure.Room.value_or(BoundsOf(figure.Outline));
  if (!figure.Colors.empty()) {
    paint.emplace(figure,
                  Rect{room.X * detail + origin.X, room.Y * detail + origin.Y, room.W * detail, room.H * detail});
  }
  const auto shift = [&](const Figure::Edge& edge) { return static_cast<int>(std::lround(edge.Height * detail)); };
  const int light = shift(figure.Light), foot = shift(figure.Foot), shadow = shift(figure.Shadow);
  const uint32_t lightTint = Premultiplied(figure.Light.Tint), footTint = Premultiplied(figure.Foot.Tint),
                 shadowTint = Premultiplied(figure.Shadow.Tint), lineTint = Premultiplied(figure.Line);

  const auto drawRow = [&](int y, const Cover& inside, const Cover& line) {
    const auto within = [&](int x, int at) { return inside.At(x, at) * (1 - line.At(x, at)); };
    uint32_t* row = pixels.Row(y);
    for (int x = 0; x < pixels.Width; ++x) {
      const float filled = inside.At(x, y), drawn = line.At(x, y);
      if (shadow == 0 && filled == 0 && drawn == 0) continue;
      uint32_t pixel = 0;
      if (shadow > 0) {
        pixel = Over(pixel, shadowTint, Part(std::max(inside.At(x, y - shadow), line.At(x, y - shadow))));
      }
      if (filled > 0 && paint) {
        pixel = Over(pixel, paint->At(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f), Part(filled));
        const float free = filled * (1 - drawn);
        if (foot > 0) pixel = Over(pixel, footTint, Part(std::max(0.f, free - within(x, y + foot))));
        if (light > 0) pixel = Over(pixel, lightTint, Part(std::max(0.f, free - within(x, y - light))));
      }
      if (drawn > 0) pixel = Over(pixel, lineTint, Part(drawn));
      row[x] = pixel;
    }
  };
  for (int top = 0, bottom = 0; top < pixels.Height; top = bottom) {
    bottom = std::min(top + rowsAtOnce, pixels.Height);
    const int first = std::max(0, top - std::max(light, shadow)), last = std::min(bottom + foot, pixels.Height);
    Cover inside(pixels.Width, first, last), line(figure.LineWidth > 0 ? pixels.Width : 0, first, last);
    if (!figure.IsOpen) inside.Fill(outline);
    if (figure.LineWidth > 0) line.Stroke(outline, figure.IsOpen, figure.LineWidth * detail);
    for (int y = top; y < bottom; ++y) drawRow(y, inside, line);
  }
  return pixels;
}

void CutOut(Bitmap& pixels, const Figure& figure, float detail, Vec2 origin) {
  const std::vector<Vec2> outline = Pixels(figure.Outline, detail, origin);
  for (int top = 0, bottom = 0; top < pixels.Height; top = bottom) {
    bottom = std::min(top + rowsAtOnce, pixels.Height);
    Cover inside(pixels.Width, top, bottom);
    inside.Fill(outline);
    for (int y = top; y < bottom; ++y) {
      for (int x = 0; x < pixels.Width; ++x) {
        uint32_t& pixel = pixels.Row(y)[x];
        if (pixel) pixel = Over(0, pixel, Part(inside.At(x, y)));
      }
    }
  }
}

}  // namespace Tovalen

#include "engine/draw/Bitmap.h"

namespace Tovalen {
namespace {

uint32_t Tinted(uint32_t color, Color tint) {
  const uint32_t faded = Scale(color, tint.A);
  return (faded & 0xff000000) | (Scale(faded, tint.R) & 0xff0000) | (Scale(faded, tint.G) & 0xff00) |
         (Scale(faded, tint.B) & 0xff);
}

Bitmap Halved(const Bitmap& source) {
  Bitmap half((source.Width + 1) / 2, (source.Height + 1) / 2);
  for (int y = 0; y < half.Height; ++y) {
    const uint32_t* upper = source.Row(2 * y);
    const uint32_t* lower = source.Row(std::min(2 * y + 1, source.Height - 1));
    for (int x = 0; x < half.Width; ++x) {
      const int left = 2 * x, right = std::min(left + 1, source.Width - 1);
      uint32_t sum = 0;
      for (int shift = 0; shift < 32; shift += 8) {
        const uint32_t four = (upper[left] >> shift & 255) + (upper[right] >> shift & 255) +
                              (lower[left] >> shift & 255) + (lower[right] >> shift & 255);
        sum |= (four + 2) / 4 << shift;
      }
      half.Row(y)[x] = sum;
    }
  }
  return half;
}

// The colour between four pixels, in 1/255 steps.
uint32_t Sample(const Bitmap& source, float x, float y) {
  const float left = std::floor(x), top = std::floor(y);
  const int ix = static_cast<int>(left), iy = static_cast<int>(top);
  if (ix < -1 || iy < -1 || ix >= source.Width || iy >= source.Height) return 0;
  const auto at = [&](int px, int py) {
    return px < 0 || py < 0 || px >= source.Width || py >= source.Height ? 0 : source.Row(py)[px];
  };
  const uint32_t a = at(ix, iy), b = at(ix + 1, iy), c = at(ix, iy + 1), d = at(ix + 1, iy + 1);
  if ((a | b | c | d) == 0) return 0;
  const uint32_t right = Part(x - left), low = Part(y - top);
  const uint32_t upper = Scale(a, 255 - right) + Scale(b, right);
  const uint32_t lower = Scale(c, 255 - right) + Scale(d, right);
  return Scale(upper, 255 - low) + Scale(lower, low);
}

// Where a sample falls along one way: after this pixel, so far towards the next in 1/255.
struct Spot {
  int After = 0;
  uint32_t Part = 0;
};

// Of all pixels from one to another, two samples each where the source is finer than the target, else one.
std::vector<Spot> SpotsOf(int from, int to, float center, float per, int length, bool isFiner) {
  std::vector<Spot> spots;
  for (int pixel = from; pixel < to; ++pixel) {
    for (int sample = 0; sample < (isFiner ? 2 : 1); ++sample) {
      const float at = (pixel + (sample ? 0.75f : isFiner ? 0.25f : 0.5f) - center) * per + length / 2.f - 0.5f;
      const float before = std::floor(at);
      const int index = static_cast<int>(before);
      spots.push_back({std::clamp(index, -2, length), Part(at - before)});
    }
  }
  return spots;
}

// With two transparent pixels on each side.
Bitmap Framed(const Bitmap& source) {
  Bitmap framed(source.Width + 4, source.Height + 4);
  for (int y = 0; y < source.Height; ++y) std::copy_n(source.Row(y), source.Width, framed.Row(y + 2) + 2);
  return framed;
}

// `source` is framed; so many samples across and along make a pixel.
void LayUpright(Bitmap& target, int left, int top, const Bitmap& source, const std::vector<Spot>& across,
                const std::vector<Spot>& along, size_t samples) {
  for (size_t j = 0; j < along.size(); j += samples) {
    uint32_t* pixel = target.Row(top + static_cast<int>(j / samples)) + left;
    for (size_t i = 0; i < across.size(); i += samples, ++pixel) {
      uint32_t sum = 0;
      for (const Spot down : std::span(along).subspan(j, samples)) {
        const uint32_t *upper = source.Row(down.After + 2) + 2, *lower = source.Row(down.After + 3) + 2;
        for (const Spot right : std::span(across).subspan(i, samples)) {
          const uint32_t a = upper[right.After], b = upper[right.After + 1];
          const uint32_t c = lower[right.After], d = lower[right.After + 1];
          if ((a | b | c | d) == 0) continue;
          const uint32_t one = Scale(Scale(a, 255 - right.Part) + Scale(b, right.Part), 255 - down.Part) +
                               Scale(Scale(c, 255 - right.Part) + Scale(d, right.Part), down.Part);
          sum += samples > 1 ? one >> 2 & 0x3f3f3f3f : one;
        }
      }
      if (samples > 1 && sum >= 0xfc000000) sum |= 0x03000000;  // the quarters lose up to three steps
      if (sum) *pixel = Over(*pixel, sum);
    }
  }
}

}  // namespace

uint32_t Premultiplied(Color color) {
  const uint32_t rgb = uint32_t{color.R} << 16 | uint32_t{color.G} << 8 | color.B;
  return Scale(0xff000000 | rgb, color.A);
}

void Bitmap::Draw(const Bitmap& source, Vec2 center, Vec2 size, float degrees, bool mirror) {
  if (size.X < 0.5f || size.Y < 0.5f || source.Pixels.empty()) return;
  if (source.Width > 2 * size.X && source.Height > 2 * size.Y) {
    return Draw(Halved(source), center, size, degrees, mirror);
  }
  if (size.X > 3 * source.Width) {  // in steps, since edges that grow at once get teeth
    Bitmap twice(2 * source.Width, 2 * source.Height);
    const Vec2 whole{static_cast<float>(twice.Width), static_cast<float>(twice.Height)};
    twice.Draw(source, whole / 2, whole);
    return Draw(twice, center, size, degrees, mirror);
  }

  if (size == Vec2{static_cast<float>(source.Width), static_cast<float>(source.Height)} && degrees == 0 && !mirror) {
    const Vec2 corner = center - size / 2;
    return Lay(source, static_cast<int>(std::lround(corner.X)), static_cast<int>(std::lround(corner.Y)));
  }

  const float angle = Radians(degrees), sine = std::sin(angle), cosine = std::cos(angle);
  const float halfWidth = (std::abs(size.X * cosine) + std::abs(size.Y * sine)) / 2 + 1;
  const float halfHeight = (std::abs(size.X * sine) + std::abs(size.Y * cosine)) / 2 + 1;
  const int left = std::max(0, static_cast<int>(center.X - halfWidth));
  const int right = std::min(Width, static_cast<int>(center.X + halfWidth) + 1);
  const int top = std::max(0, static_cast<int>(center.Y - halfHeight));
  const int bottom = std::min(Height, static_cast<int>(center.Y + halfHeight) + 1);
  const float perX = source.Width / size.X * (mirror ? -1 : 1), perY = source.Height / size.Y;

  const auto sampleAt = [&](float x, float y) {
    const float dx = x - center.X, dy = y - center.Y;
    const float sx = (dx * cosine + dy * sine) * perX + source.Width / 2.f - 0.5f;
    const float sy = (dy * cosine - dx * sine) * perY + source.Height / 2.f - 0.5f;
    return Sample(source, sx, sy);
  };
  // Four samples a pixel where the source is finer than the target, at most twice as fine here.
  const bool isFiner = size.X < source.Width || size.Y < source.Height;
  if (degrees == 0) {  // the samples of each row and of each column fall alike
    const std::vector<Spot> across = SpotsOf(left, right, center.X, perX, source.Width, isFiner);
    const std::vector<Spot> along = SpotsOf(top, bottom, center.Y, perY, source.Height, isFiner);
    return LayUpright(*this, left, top, Framed(source), across, along, isFiner ? 2 : 1);
  }
  for (int y = top; y < bottom; ++y) {
    for (int x = left; x < right; ++x) {
      uint32_t sum = isFiner ? 0 : sampleAt(x + 0.5f, y + 0.5f);
      for (int corner = 0; isFiner && corner < 4; ++corner) {
        sum += sampleAt(x + (corner & 1 ? 0.75f : 0.25f), y + (corner & 2 ? 0.75f : 0.25f)) >> 2 & 0x3f3f3f3f;
      }
      if (isFiner && sum >= 0xfc000000) sum |= 0x03000000;  // the quarters lose up to three steps
      if (sum) Row(y)[x] = Over(Row(y)[x], sum);
    }
  }
}

Bitmap Bitmap::Cropped(int& left, int& top, int frame) && {
  int right = 0, bottom = 0;
  left = Width;
  top = Height;
  for (int y = 0; y < Height; ++y) {
    const uint32_t *row = Row(y), *end = row + Width;
    const uint32_t* first = std::find_if(row, end, std::identity());
    if (first == end) continue;
    const auto last = std::find_if(std::reverse_iterator(end), std::reverse_iterator(row), std::identity());
    left = std::min(left, static_cast<int>(first - row));
    right = std::max(right, static_cast<int>(last.base() - row));
    top = std::min(top, y);
    bottom = y + 1;
  }
  if (right <= left) return {};
  const bool isFitting = left == frame && top == frame && right + frame == Width && bottom + frame == Height;
  if (isFitting) return std::move(*this);
  Bitmap part(right - left + 2 * frame, bottom - top + 2 * frame);
  for (int y = top; y < bottom; ++y) std::copy_n(Row(y) + left, right - left, part.Row(y - top + frame) + frame);
  return part;
}

void Bitmap::Lay(const Bitmap& source, int left, int top) {
  const int from = std::max(0, -left), to = std::min(source.Width, Width - left);
  for (int y = std::max(0, -top); y < std::min(source.Height, Height - top); ++y) {
    const uint32_t* above = source.Row(y);
    uint32_t* below = Row(y + top) + left;
    for (int x = from; x < to; ++x) {
      if (above[x]) below[x] = Over(below[x], above[x]);
    }
  }
}

void Bitmap::SharpenRim(float growth) {
  if (growth <= 1) return;
  for (uint32_t& pixel : Pixels) {
    const uint32_t alpha = pixel >> 24;
    if (alpha == 0 || alpha == 255) continue;
    const float sharp = std::clamp((alpha / 255.f - 0.5f) * growth + 0.5f, 0.f, 1.f) * 255;
    const auto channel = [&](int shift) {
      return static_cast<uint32_t>(std::min((pixel >> shift & 255) * sharp / alpha, sharp)) << shift;
    };
    pixel = static_cast<uint32_t>(sharp) << 24 | channel(16) | channel(8) | channel(0);
  }
}

void Bitmap::Shade(float light, float rich) {
  if (light == 1 && rich == 1) return;
  for (uint32_t& pixel : Pixels) {
    const float alpha = static_cast<float>(pixel >> 24);
    const auto channel = [&](int shift) { return static_cast<float>(pixel >> shift & 255); };
    const float grey = 0.213f * channel(16) + 0.715f * channel(8) + 0.072f * channel(0);
    const auto shaded = [&](int shift) {
      return static_cast<uint32_t>(std::clamp((grey + (channel(shift) - grey) * rich) * light, 0.f, alpha)) << shift;
    };
    pixel = (pixel & 0xff000000) | shaded(16) | shaded(8) | shaded(0);
  }
}

void Bitmap::TurnHue(float degrees) {
  if (degrees == 0) return;
  // Around the axis of greys, which keep their lightness.
  const float sine = std::sin(Radians(degrees)), cosine = std::cos(Radians(degrees));
  constexpr float light[3] = {0.213f, 0.715f, 0.072f};
  constexpr float across[3][3] = {{-0.213f, -0.715f, 0.928f}, {0.143f, 0.14f, -0.283f}, {-0.787f, 0.715f, 0.072f}};
  float turned[3][3];
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      const float own = row == column ? 1.f : 0.f;
      turned[row][column] = light[column] + (own - light[column]) * cosine + across[row][column] * sine;
    }
  }
  for (uint32_t& pixel : Pixels) {
    const float alpha = static_cast<float>(pixel >> 24);
    const float channels[3] = {static_cast<float>(pixel >> 16 & 255), static_cast<float>(pixel >> 8 & 255),
                               static_cast<float>(pixel & 255)};
    uint32_t result = pixel & 0xff000000;
    for (int row = 0; row < 3; ++row) {
      const float value = turned[row][0] * channels[0] + turned[row][1] * channels[1] + turned[row][2] * channels[2];
      result |= static_cast<uint32_t>(std::clamp(value, 0.f, alpha)) << (16 - 8 * row);
    }
    pixel = result;
  }
}

void Bitmap::Multiply(Color tint) {
  if (tint == Color{}) return;
  for (uint32_t& pixel : Pixels) pixel = Tinted(pixel, tint);
}

void Bitmap::Multiply(Color top, Color bottom) {
  const auto isSeen = [](uint32_t pixel) { return pixel != 0; };
  const auto first = std::ranges::find_if(Pixels, isSeen) - Pixels.begin();
  const auto last = Pixels.rend() - std::find_if(Pixels.rbegin(), Pixels.rend(), isSeen);
  const int from = static_cast<int>(first) / Width, to = static_cast<int>(last) / Width;
  for (int y = from; y <= to && y < Height; ++y) {
    const float share = static_cast<float>(y - from) / static_cast<float>(std::max(1, to - from));
    const auto mixed = [&](uint8_t a, uint8_t b) { return static_cast<uint8_t>(a + (b - a) * share); };
    const Color tint{mixed(top.R, bottom.R), mixed(top.G, bottom.G), mixed(top.B, bottom.B), mixed(top.A, bottom.A)};
    for (int x = 0; x < Width; ++x) Row(y)[x] = Tinted(Row(y)[x], tint);
  }
}

void Bitmap::MakeGrey() {
  for (uint32_t& pixel : Pixels) {
    const uint32_t light = ((pixel >> 16 & 255) * 77 + (pixel >> 8 & 255) * 150 + (pixel & 255) * 29) >> 8;
    pixel = (pixel & 0xff000000) | light * 5 / 9 * 0x010101;
  }
}

void Bitmap::MakeWhite() {
  for (uint32_t& pixel : Pixels) pixel = (pixel >> 24) * 0x01010101;
}

std::vector<uint32_t> Bitmap::Unmultiplied() const {
  std::vector<uint32_t> plain(Pixels.size());
  const auto visible = std::find_if(Pixels.begin(), Pixels.end(), [](uint32_t pixel) { return pixel >> 24; });
  // What can't be seen gets its neighbour's colour: a resized texture mixes it in.
  uint32_t color = visible == Pixels.end() ? 0 : *visible & 0xffffff;
  for (size_t i = 0; i < Pixels.size(); ++i) {
    const uint32_t pixel = Pixels[i], alpha = pixel >> 24;
    if (alpha == 255) {
      color = pixel & 0xffffff;
    } else if (alpha) {
      const auto channel = [&](int shift) {
        return std::min(255u, ((pixel >> shift & 255) * 255 + alpha / 2) / alpha) << shift;
      };
      color = channel(16) | channel(8) | channel(0);
    }
    plain[i] = alpha << 24 | color;
  }
  return plain;
}

Bitmap DrawEllipse(int width, int height, Color color) {
  Bitmap ellipse(width, height);
  const uint32_t fill = Premultiplied(color);
  const float radiusX = width / 2.f, radiusY = height / 2.f;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const float nx = (x + 0.5f - radiusX) / radiusX, ny = (y + 0.5f - radiusY) / radiusY;
      const float length = std::hypot(nx, ny);
      // The distance to the edge, from the slope of the ellipse's own equation.
      const float slope = std::hypot(nx / radiusX, ny / radiusY) / std::max(length, 1e-6f);
      ellipse.Row(y)[x] = Scale(fill, Part(std::clamp(0.5f + (1 - length) / std::max(slope, 1e-6f), 0.f, 1.f)));
    }
  }
  return ellipse;
}

}  // namespace Tovalen

#include "engine/draw/LayPixels.h"

namespace Tovalen {

namespace {

constexpr uint64_t Solid = 0xff000000ff000000;  // two pixels that hide what is below
constexpr int RowsAhead = 8, PixelsAtOnce = 16;  // of what is fetched from memory before it's needed

// Four pixels as they lie in memory, and two that can be reckoned with: blue, green, red and alpha of each.
using Four = uint8_t __attribute__((vector_size(16)));
using Two = uint16_t __attribute__((vector_size(16)));
using Differences = int16_t __attribute__((vector_size(16)));
using Halves = uint32_t __attribute__((vector_size(16)));
using Pairs = uint64_t __attribute__((vector_size(16)));

Four Load(const uint32_t* pixels) {
  Four four;
  std::memcpy(&four, pixels, sizeof(four));
  return four;
}

Two First(Four four) {
  return reinterpret_cast<Two>(
      __builtin_shufflevector(four, Four{}, 0, 16, 1, 17, 2, 18, 3, 19, 4, 20, 5, 21, 6, 22, 7, 23));
}

Two Last(Four four) {
  return reinterpret_cast<Two>(
      __builtin_shufflevector(four, Four{}, 8, 24, 9, 25, 10, 26, 11, 27, 12, 28, 13, 29, 14, 30, 15, 31));
}

Four Pack(Two first, Two last) {
  return __builtin_shufflevector(reinterpret_cast<Four>(first), reinterpret_cast<Four>(last), 0, 2, 4, 6, 8, 10, 12, 14,
                                 16, 18, 20, 22, 24, 26, 28, 30);
}

Two Over(Two below, Two above) {
  const Two alpha = __builtin_shufflevector(above, above, 3, 3, 3, 3, 7, 7, 7, 7);
  const Two left = below * (255 - alpha) + 128;
  return above + ((left + (left >> 8)) >> 8);
}

// What two pixels are multiplied with, in 1/256.
Two FactorOf(Color tint) {
  const auto part = [](int whole) { return whole + (whole >> 7); };
  const int alpha = part(tint.A);
  const auto color = [&](int channel) { return static_cast<uint16_t>(part(channel) * alpha >> 8); };
  const uint16_t b = color(tint.B), g = color(tint.G), r = color(tint.R), a = static_cast<uint16_t>(alpha);
  return Two{b, g, r, a, b, g, r, a};
}

uint64_t PairAt(const uint32_t* pixels) {
  uint64_t pair;
  std::memcpy(&pair, pixels, sizeof(pair));
  return pair;
}

template <bool IsTinted>
void LayFour(uint32_t* below, const uint32_t* above, Two factor) {
  const uint64_t left = PairAt(above), right = PairAt(above + 2);
  if ((left | right) == 0) return;
  if (!IsTinted && (left & right & Solid) == Solid) {
    std::memcpy(below, above, sizeof(Four));
    return;
  }
  const Four old = Load(below), put = Load(above);
  Two first = First(put), last = Last(put);
  if (IsTinted) {
    first = first * factor >> 8;
    last = last * factor >> 8;
  }
  const Four mixed = Pack(Over(First(old), first), Over(Last(old), last));
  std::memcpy(below, &mixed, sizeof(mixed));
}

template <bool IsTinted>
void LayRow(uint32_t* below, const uint32_t* above, int count, Two factor) {
  for (; count >= 4; count -= 4, below += 4, above += 4) LayFour<IsTinted>(below, above, factor);
  if (count == 0) return;
  std::array<uint32_t, 4> old{}, put{};
  std::copy_n(below, count, old.begin());
  std::copy_n(above, count, put.begin());
  LayFour<IsTinted>(old.data(), put.data(), factor);
  std::copy_n(old.begin(), count, below);
}

void LayColor(uint32_t* below, uint32_t color, int count) {
  if (color == 0) return;
  if (color >= 0xff000000) return static_cast<void>(std::fill_n(below, count, color));
  const std::array<uint32_t, 4> four{color, color, color, color};
  const Two above = First(Load(four.data()));
  for (; count >= 4; count -= 4, below += 4) {
    const Four old = Load(below), mixed = Pack(Over(First(old), above), Over(Last(old), above));
    std::memcpy(below, &mixed, sizeof(mixed));
  }
  LayRow<false>(below, four.data(), count, Two{});
}

uint32_t Multiplied(uint32_t pixel, Two factor) {
  const Two tinted = First(reinterpret_cast<Four>(Halves{pixel})) * factor >> 8;
  return reinterpret_cast<Halves>(Pack(tinted, Two{}))[0];
}

Two Spread(uint64_t pair) {
  return First(reinterpret_cast<Four>(Pairs{pair, 0}));
}

// A place in a picture: whole pixels and 32 bits of a fraction.
struct Place {
  int64_t X, Y;
  static constexpr double One = 4294967296.0;
};

// The pixels of a picture, also of one that lacks columns.
template <bool IsWhole>
struct Source {
  const uint32_t* First;
  int64_t Length, Alike, LeftOut;

  explicit Source(const PixelPicture& picture)
      : First(picture.Framed.Pixels.data()),
        Length(picture.Framed.Width),
        Alike(picture.Alike),
        LeftOut(picture.LeftOut) {}

  const uint32_t* At(Place at) const {
    const int64_t column = at.X >> 32;
    return First + (at.Y >> 32) * Length + (IsWhole ? column : std::min(column, std::max(Alike, column - LeftOut)));
  }
};

// What grows evenly from pixel to pixel and from row to row, and where it lies between 0 and a limit.
class Strip {
 public:
  Strip(int64_t first, int64_t below, int64_t step, int64_t limit)
      : first(first), below(below), step(step), limit(limit), steps(step ? 1 / static_cast<double>(step) : 0) {}

  void Narrow(int y, int& from, int& to) const {
    const int64_t start = first + below * y;
    if (step == 0) {
      if (start < 0 || start > limit) to = from;
      return;
    }
    const double a = -static_cast<double>(start) * steps, b = static_cast<double>(limit - start) * steps;
    const auto roundUp = [](double at) { return static_cast<int>(std::clamp(at + 1, 0.0, 1e6)); };
    from = std::max(from, roundUp(std::min(a, b) + 1e-6));
    to = std::min(to, roundUp(std::max(a, b) - 1e-6));
  }

 private:
  int64_t first, below, step, limit;
  double steps;
};

// The four pixels around a place.
struct Around {
  uint64_t Upper, Lower;
  Around(const uint32_t* pixel, int64_t width) : Upper(PairAt(pixel)), Lower(PairAt(pixel + width)) {}
};

// Two places beside each other. Their fractions stand together as well: across of both, along of both.
struct Neighbours {
  Place First, Second;
  Halves Fractions;
  Neighbours(Place first, Place second)
      : First(first),
        Second(second),
        Fractions{static_cast<uint32_t>(first.X), static_cast<uint32_t>(second.X), static_cast<uint32_t>(first.Y),
                  static_cast<uint32_t>(second.Y)} {}
  void Move(const Neighbours& by) {
    First = {First.X + by.First.X, First.Y + by.First.Y};
    Second = {Second.X + by.Second.X, Second.Y + by.Second.Y};
    Fractions += by.Fractions;
  }
};

// What is seen at two places, mixed of the pixels around each.
Two Between(const Around& a, const Around& b, Halves fractions) {
  const auto sort = [](uint64_t first, uint64_t second) {  // left of both, right of both
    const Halves x = reinterpret_cast<Halves>(Pairs{first, 0}), y = reinterpret_cast<Halves>(Pairs{second, 0});
    return reinterpret_cast<Four>(__builtin_shufflevector(x, y, 0, 4, 1, 5));
  };
  const Four upper = sort(a.Upper, b.Upper), lower = sort(a.Lower, b.Lower);
  const auto mix = [](Two from, Two to, Differences part) {
    const auto start = reinterpret_cast<Differences>(from), end = reinterpret_cast<Differences>(to);
    return reinterpret_cast<Two>(start + ((end - start) * part >> 7));
  };
  const Halves steps = fractions >> 25, twice = steps | steps << 16;  // in 1/128
  const auto across = reinterpret_cast<Differences>(__builtin_shufflevector(twice, twice, 0, 0, 1, 1));
  const auto along = reinterpret_cast<Differences>(__builtin_shufflevector(twice, twice, 2, 2, 3, 3));
  return mix(mix(First(upper), First(lower), along), mix(Last(upper), Last(lower), along), across);
}

// The picture's upper left corner lies at `left` and `top`; `leftOut` of its columns before the part are missing.
void LayPart(const PixelRows& pixels, const PixelPicture& picture, int left, int top, int leftOut, Color tint,
             const Area& part) {
  if (part.Left >= part.Right) return;
  const Two factor = FactorOf(tint);
  const Area& solid = picture.Solid;
  const bool isPlain = tint == Color{};
  const bool isSolid = isPlain && solid.Left < part.Left - left && solid.Right >= part.Right - left - 1;
  const auto lay = isPlain ? &LayRow<false> : &LayRow<true>;
  for (int y = part.Top; y < part.Bottom; ++y) {
    const PixelPicture::Range shown = picture.Rows[static_cast<size_t>(y - top)];
    const int from = std::max(part.Left - left, shown.Least),
              count = std::min(part.Right - left - 1, shown.Most) + 1 - from;
    if (count <= 0) continue;
    uint32_t* below = pixels.Row(y) + left + from;
    const uint32_t* above = picture.Framed.Row(y - top) + from - leftOut;
    if (isSolid && y - top > solid.Top && y - top <= solid.Bottom) {
      std::copy_n(above, count, below);
    } else {
      lay(below, above, count, factor);
    }
  }
}

// For each pixel of the screen the place in the picture is sought.
template <bool IsWhole>
void LayPixels(const PixelRows& pixels, const PixelPicture& picture, Vec2 corner, Vec2 right, Vec2 down, Color tint,
               const Area& part) {
  const Source<IsWhole> source(picture);
  const double size = double{right.X} * down.Y - double{right.Y} * down.X;
  const bool showsNothing = picture.Sums.Least > picture.Sums.Most;
  if (std::abs(size) < 1e-6 || showsNothing) return;
  const auto toPlace = [](double x, double y) {
    return Place{std::llround(x * Place::One), std::llround(y * Place::One)};
  };
  // Reckoned from the screen's corner: the same picture comes out wherever the part begins.
  const double awayX = 0.5 - corner.X, awayY = 0.5 - corner.Y;
  const Place first =
      toPlace((awayX * down.Y - awayY * down.X) / size + 0.5, (awayY * right.X - awayX * right.Y) / size + 0.5);
  const Place step = toPlace(down.Y / size, -right.Y / size), below = toPlace(-down.X / size, right.X / size);
  const Place twice{2 * step.X, 2 * step.Y};
  const Neighbours twoSteps(twice, twice);
  const int64_t lastX = ((int64_t{picture.Width} + 1) << 32) - 1, lastY = ((int64_t{picture.Height} + 1) << 32) - 1;
  const auto within = [](PixelPicture::Range range, int64_t start, int64_t down, int64_t across) {
    const int64_t least = int64_t{range.Least} - 2, most = int64_t{range.Most} + 2;  // where a pixel is mixed in
    return Strip(start - (least << 32), down, across, (most - least) << 32);
  };
  const std::array strips{Strip(first.X, below.X, step.X, lastX), Strip(first.Y, below.Y, step.Y, lastY),
                          within(picture.Sums, first.X + first.Y, below.X + below.Y, step.X + step.Y),
                          within(picture.Differences, first.X - first.Y, below.X - below.Y, step.X - step.Y)};
  const Two factor = FactorOf(tint);
  const bool isPlain = tint == Color{};

  for (int y = part.Top; y < part.Bottom; ++y) {
    int from = part.Left, to = part.Right;
    for (const Strip& strip : strips) strip.Narrow(y, from, to);
    const Place edge{first.X + below.X * y, first.Y + below.Y * y};
    for (int x = from; x < to; x += PixelsAtOnce) {
      const Place later{edge.X + RowsAhead * below.X + step.X * x, edge.Y + RowsAhead * below.Y + step.Y * x};
      if (later.Y >= 0 && later.Y <= lastY) __builtin_prefetch(source.At(later));
    }

    uint32_t* pixel = pixels.Row(y);
    const Place start{edge.X + step.X * from, edge.Y + step.Y * from};
    Neighbours at(start, {start.X + step.X, start.Y + step.Y});
    const auto mixed = [&](uint64_t old, const Neighbours& places) {
      const Around a(source.At(places.First), source.Length), b(source.At(places.Second), source.Length);
      if ((a.Upper | a.Lower | b.Upper | b.Lower) == 0) return old;
      Two put = Between(a, b, places.Fractions);
      if (isPlain && (a.Upper & a.Lower & b.Upper & b.Lower & Solid) == Solid) {
        return reinterpret_cast<Pairs>(Pack(put, Two{}))[0];
      }
      if (!isPlain) put = put * factor >> 8;
      return reinterpret_cast<Pairs>(Pack(Over(Spread(old), put), Two{}))[0];
    };
    int x = from;
    for (; x + 1 < to; x += 2, at.Move(twoSteps)) {
      const uint64_t pair = mixed(PairAt(pixel + x), at);
      std::memcpy(pixel + x, &pair, sizeof(pair));
    }
    if (x < to) pixel[x] = static_cast<uint32_t>(mixed(pixel[x], {at.First, at.First}));
  }
}

}  // namespace

void LayColor(const PixelRows& pixels, Color color, const Area& part) {
  for (int y = part.Top; y < part.Bottom; ++y) {
    LayColor(pixels.Row(y) + part.Left, Premultiplied(color), part.Right - part.Left);
  }
}

void LayStraight(const PixelRows& pixels, const PixelPicture& picture, Vec2 corner, Color tint, const Area& part) {
  const int left = static_cast<int>(corner.X) - 1, top = static_cast<int>(corner.Y) - 1;  // of its frame
  const int alike = left + picture.Alike, end = alike + picture.LeftOut;
  if (picture.LeftOut == 0) return LayPart(pixels, picture, left, top, 0, tint, part);
  LayPart(pixels, picture, left, top, 0, tint, {part.Left, part.Top, std::min(part.Right, alike), part.Bottom});
  LayPart(pixels, picture, left, top, picture.LeftOut, tint,
          {std::max(part.Left, end), part.Top, part.Right, part.Bottom});
  const int from = std::max(part.Left, alike), to = std::min(part.Right, end);
  for (int y = part.Top; y < part.Bottom && from < to; ++y) {
    const uint32_t color = picture.Framed.Row(y - top)[picture.Alike];
    LayColor(pixels.Row(y) + from, tint == Color{} ? color : Multiplied(color, FactorOf(tint)), to - from);
  }
}

void LayTurned(const PixelRows& pixels, const PixelPicture& picture, Vec2 corner, Vec2 right, Vec2 down, Color tint,
               const Area& part) {
  const auto lay = picture.LeftOut == 0 ? &LayPixels<true> : &LayPixels<false>;
  lay(pixels, picture, corner, right, down, tint, part);
}

}  // namespace Tovalen

#include "engine/draw/PixelScreen.h"

#include <bit>

namespace Tovalen {

namespace {

constexpr int TileSize = 32;  // what has changed is found by tiles
constexpr int LargestKept = 400 * 400;  // of turned pictures, in pixels
constexpr size_t KeptPixels = 2 << 20, KeptCount = 10000;
// It was drawn so often: most looks come once or twice, and keeping them costs more than it saves.
constexpr size_t TimesToKeep = 3;
constexpr size_t PixelsKeptAFrame = 60000;  // many looks come at the same time, and to keep them all at once would take long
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
  constexpr uint64_t solid = 0xff000000ff000000;
  const uint64_t left = PairAt(above), right = PairAt(above + 2);
  if ((left | right) == 0) return;
  if (!IsTinted && (left & right & solid) == solid) {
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
  const std::array<uint32_t, 4> above{color, color, color, color};
  for (; count >= 4; count -= 4, below += 4) LayFour<false>(below, above.data(), Two{});
  LayRow<false>(below, above.data(), count, Two{});
}

uint32_t Tinted(uint32_t pixel, Two factor) {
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

uint64_t Mixed(uint64_t looks, uint64_t part) {
  looks = (looks ^ part) * 0x9E3779B97F4A7C15u;
  return looks ^ looks >> 32;
}

uint64_t Bits(Vec2 way) {
  return uint64_t{std::bit_cast<uint32_t>(way.X)} << 32 | std::bit_cast<uint32_t>(way.Y);
}

uint64_t Bits(int a, int b) {
  return uint64_t{static_cast<uint32_t>(a)} << 32 | static_cast<uint32_t>(b);
}

Vec2 Rounded(Vec2 place) {
  return {std::round(place.X), std::round(place.Y)};
}

PixelRows RowsOf(Bitmap& pixels) {
  return {pixels.Pixels.data(), pixels.Width};
}

}  // namespace

PixelScreen::PixelScreen(int width, int height)
    : whole{0, 0, width, height},
      columns((width + TileSize - 1) / TileSize),
      rows((height + TileSize - 1) / TileSize) {}

void PixelScreen::DrawOn(const PixelRows& place) {
  if (pixels == place) return;
  pixels = place;
  own = {};
  isElsewhere = true;
}

void PixelScreen::Begin() {
  if (!pixels.First) {
    own = Bitmap(whole.Right, whole.Bottom);
    pixels = RowsOf(own);
  }
  marks.clear();
  before = std::exchange(tiles, {});
  tiles.resize(static_cast<size_t>(columns) * rows);
  newlyKept = 0;
  if (keptPixels < KeptPixels && turned.size() < KeptCount) return;
  turnedBefore = std::exchange(turned, {});
  keptPixels = 0;
}

void PixelScreen::GoOn() {
  Begin();
  before.clear();
}

void PixelScreen::Fill(const Area& area, Color color, const Area& clip) {
  if (color.A == 0) return;
  Mark mark;
  mark.Tint = color;
  mark.Seen = area.Common(clip);
  if (color.A == 255) mark.Solid = mark.Seen;
  Add(mark);
}

void PixelScreen::Put(const PixelPicture& picture, Vec2 corner, Vec2 right, Vec2 down, Color tint, const Area& clip) {
  if (tint.A == 0) return;
  const int width = picture.Width, height = picture.Height;
  Turned* look = nullptr;
  if (right != Vec2{1, 0} || down != Vec2{0, 1}) {
    look = &Turn(picture, right, down);
    const Vec2 half = Vec2{static_cast<float>(width), static_cast<float>(height)} / 2;
    const auto middle = [&](Vec2 from, Vec2 across, Vec2 along) { return from + across * half.X + along * half.Y; };
    corner = middle(corner, right, down) - middle(look->Corner, look->Right, look->Down);
    if (look->Right == Vec2{1, 0} && look->Down == Vec2{0, 1}) {
      corner = Rounded(corner) + look->Corner;
      look = nullptr;
    }
  }

  corner = Rounded(corner);
  const int left = static_cast<int>(corner.X), top = static_cast<int>(corner.Y);
  if (look) {
    const Area seen{left, top, left + look->Width, top + look->Height};
    return Add({&picture, corner, look->Right, look->Down, tint, seen.Common(clip), {}, look});
  }
  Mark mark{&picture, corner, {1, 0}, {0, 1}, tint, {}, {}, nullptr};
  const Area& solid = picture.Solid;
  mark.Seen = Area{left, top, left + width, top + height}.Common(clip);
  if (tint.A == 255) {
    mark.Solid = Area{left + solid.Left, top + solid.Top, left + solid.Right, top + solid.Bottom}.Common(clip);
  }
  Add(mark);
}

// Its edges grow and slant by two pixels at a time, one at each end, so that like looks become one.
PixelScreen::Turned& PixelScreen::Turn(const PixelPicture& picture, Vec2 right, Vec2 down) {
  const Vec2 width{static_cast<float>(picture.Width), 0};
  const Vec2 height{0, static_cast<float>(picture.Height)};
  const Vec2 across = width + Rounded((right * width.X - width) / 2) * 2;
  const Vec2 along = height + Rounded((down * height.Y - height) / 2) * 2;
  const uint64_t key = Mixed(Mixed(picture.Id, Bits(across)), Bits(along));
  if (auto known = turnedBefore.extract(key)) {
    if (known.mapped().Kept) keptPixels += known.mapped().Kept->Framed.Pixels.size();
    turned.insert(std::move(known));
  }
  const auto [found, isNew] = turned.try_emplace(key);
  Turned& look = found->second;
  if (!isNew) return look;
  const auto [left, end] = std::minmax({0.f, across.X, along.X, across.X + along.X});
  const auto [top, bottom] = std::minmax({0.f, across.Y, along.Y, across.Y + along.Y});
  look.Corner = {1 - left, 1 - top};
  look.Right = across / width.X;
  look.Down = along / height.Y;
  look.Width = static_cast<int>(end - left) + 2;
  look.Height = static_cast<int>(bottom - top) + 2;
  return look;
}

void PixelScreen::Add(Mark mark) {
  mark.Seen = mark.Seen.Common(whole);
  if (mark.Seen.IsEmpty()) return;
  const auto index = static_cast<uint32_t>(marks.size());
  marks.push_back(mark);

  uint64_t looks = Mixed(mark.Picture ? mark.Picture->Id : 0, std::bit_cast<uint32_t>(mark.Tint));
  for (const Vec2 way : {mark.Corner, mark.Right, mark.Down}) looks = Mixed(looks, Bits(way));
  looks = Mixed(Mixed(looks, Bits(mark.Seen.Left, mark.Seen.Top)), Bits(mark.Seen.Right, mark.Seen.Bottom));
  for (int row = mark.Seen.Top / TileSize; row * TileSize < mark.Seen.Bottom; ++row) {
    for (int column = mark.Seen.Left / TileSize; column * TileSize < mark.Seen.Right; ++column) {
      Tile& tile = tiles[static_cast<size_t>(row) * columns + column];
      const Area place{column * TileSize, row * TileSize, (column + 1) * TileSize, (row + 1) * TileSize};
      const bool hidesAll = mark.Solid.Holds(place.Common(whole));
      tile = {Mixed(hidesAll ? 0 : tile.Looks, looks), hidesAll ? index : tile.First};
    }
  }
}

bool PixelScreen::HasChanged(int column, int row) const {
  const size_t at = static_cast<size_t>(row) * columns + column;
  return isElsewhere || before.empty() || tiles[at].Looks != before[at].Looks;
}

// Neighbouring tiles become one area, and equal ones below each other, too.
void PixelScreen::FindChanges() {
  changes.clear();
  for (int row = 0; row < rows; ++row) {
    for (int from = 0, to = 0; from < columns; from = to + 1) {
      for (to = from; to < columns && HasChanged(to, row); ++to) {
      }
      if (from == to) continue;
      const int top = row * TileSize, bottom = std::min(top + TileSize, whole.Bottom);
      const int left = from * TileSize, right = std::min(to * TileSize, whole.Right);
      const auto above = std::find_if(changes.begin(), changes.end(), [&](const Area& known) {
        return known.Left == left && known.Right == right && known.Bottom == top;
      });
      if (above != changes.end()) above->Bottom = bottom;
      if (above == changes.end()) changes.push_back({left, top, right, bottom});
    }
  }
}

const std::vector<Area>& PixelScreen::Finish() {
  FindChanges();
  for (int row = 0; row < rows; ++row) DrawRow(row);
  isElsewhere = false;
  return changes;
}

// Of each mark only the tiles are drawn that have changed and where nothing hides it. Row by row: what is laid over one
// another meets in the processor's own memory.
void PixelScreen::DrawRow(int row) {
  const Tile* line = tiles.data() + static_cast<size_t>(row) * columns;
  uint32_t first = std::numeric_limits<uint32_t>::max();
  for (int column = 0; column < columns; ++column) {
    if (HasChanged(column, row)) first = std::min(first, line[column].First);
  }
  const int top = row * TileSize, bottom = top + TileSize;
  for (uint32_t i = first; i < marks.size(); ++i) {
    const Area& seen = marks[i].Seen;
    if (seen.Top >= bottom || seen.Bottom <= top) continue;
    const int end = (seen.Right + TileSize - 1) / TileSize;
    const auto isDrawn = [&](int column) { return line[column].First <= i && HasChanged(column, row); };
    for (int from = seen.Left / TileSize, to = 0; from < end; from = to + 1) {
      for (to = from; to < end && isDrawn(to); ++to) {
      }
      if (from < to) Draw(marks[i], seen.Common({from * TileSize, top, to * TileSize, bottom}));
    }
  }
}

void PixelScreen::Draw(const Mark& mark, const Area& part) {
  if (mark.Look) return DrawLook(mark, part);
  if (mark.Picture) return DrawStraight(*mark.Picture, mark.Corner, mark.Tint, part);
  for (int y = part.Top; y < part.Bottom; ++y) {
    LayColor(pixels.Row(y) + part.Left, Premultiplied(mark.Tint), part.Right - part.Left);
  }
}

void PixelScreen::DrawLook(const Mark& mark, const Area& part) {
  Turned& look = *mark.Look;
  const size_t size = static_cast<size_t>(look.Width) * look.Height;
  if (!look.Kept && size <= LargestKept && look.DrawnPixels >= TimesToKeep * size && newlyKept < PixelsKeptAFrame) {
    Bitmap made(look.Width + 2, look.Height + 2);
    DrawTurned(*mark.Picture, look, {made.Row(1) + 1, made.Width}, {}, {}, {0, 0, look.Width, look.Height});
    keptPixels += made.Pixels.size();
    newlyKept += made.Pixels.size();
    look.Kept = std::make_unique<PixelPicture>(std::move(made));
  }
  if (look.Kept) return DrawStraight(*look.Kept, mark.Corner, mark.Tint, part);
  look.DrawnPixels += static_cast<size_t>(part.Right - part.Left) * (part.Bottom - part.Top);
  DrawTurned(*mark.Picture, look, pixels, mark.Corner, mark.Tint, part);
}

void PixelScreen::DrawStraight(const PixelPicture& picture, Vec2 corner, Color tint, const Area& part) {
  const int left = static_cast<int>(corner.X) - 1, top = static_cast<int>(corner.Y) - 1;  // of its frame
  const int alike = left + picture.Alike, end = alike + picture.LeftOut;
  if (picture.LeftOut == 0) return LayPart(picture, left, top, 0, tint, part);
  LayPart(picture, left, top, 0, tint, {part.Left, part.Top, std::min(part.Right, alike), part.Bottom});
  LayPart(picture, left, top, picture.LeftOut, tint, {std::max(part.Left, end), part.Top, part.Right, part.Bottom});
  const int from = std::max(part.Left, alike), to = std::min(part.Right, end);
  for (int y = part.Top; y < part.Bottom && from < to; ++y) {
    const uint32_t color = picture.Framed.Row(y - top)[picture.Alike];
    LayColor(pixels.Row(y) + from, tint == Color{} ? color : Tinted(color, FactorOf(tint)), to - from);
  }
}

// Its upper left corner lies at `left` and `top`; so many columns before the part are missing.
void PixelScreen::LayPart(const PixelPicture& picture, int left, int top, int leftOut, Color tint, const Area& part) {
  const int count = part.Right - part.Left;
  if (count <= 0) return;
  const Two factor = FactorOf(tint);
  const Area& solid = picture.Solid;
  const bool isPlain = tint == Color{};
  const bool isSolid = isPlain && solid.Left < part.Left - left && solid.Right >= part.Right - left - 1;
  const auto lay = isPlain ? &LayRow<false> : &LayRow<true>;
  for (int y = part.Top; y < part.Bottom; ++y) {
    uint32_t* below = pixels.Row(y) + part.Left;
    const uint32_t* above = picture.Framed.Row(y - top) + part.Left - left - leftOut;
    if (isSolid && y - top > solid.Top && y - top <= solid.Bottom) {
      std::copy_n(above, count, below);
    } else {
      lay(below, above, count, factor);
    }
  }
}

// For each pixel of the screen the place in the picture is sought.
void PixelScreen::DrawTurned(const PixelPicture& picture, const Turned& look, const PixelRows& pixels, Vec2 place,
                             Color tint, const Area& part) {
  const auto draw = picture.LeftOut == 0 ? &DrawPixels<true> : &DrawPixels<false>;
  draw(picture, look, pixels, place, tint, part);
}

template <bool IsWhole>
void PixelScreen::DrawPixels(const PixelPicture& picture, const Turned& look, const PixelRows& pixels, Vec2 place,
                             Color tint, const Area& part) {
  const Source<IsWhole> source(picture);
  const Vec2 right = look.Right, down = look.Down, corner = place + look.Corner;
  const double size = double{right.X} * down.Y - double{right.Y} * down.X;
  if (std::abs(size) < 1e-6) return;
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
  const Place last{((int64_t{picture.Width} + 1) << 32) - 1, ((int64_t{picture.Height} + 1) << 32) - 1};
  const double stepsX = 1.0 / static_cast<double>(step.X),
               stepsY = 1.0 / static_cast<double>(step.Y);  // perhaps endless
  const Two factor = FactorOf(tint);
  const bool isPlain = tint == Color{};

  for (int y = part.Top; y < part.Bottom; ++y) {
    const Place edge{first.X + below.X * y, first.Y + below.Y * y};
    int from = part.Left, to = part.Right;
    const auto limit = [&](int64_t start, int64_t by, double steps, int64_t end) {
      if (by == 0) {
        if (start < 0 || start > end) to = from;
        return;
      }
      const double a = -static_cast<double>(start) * steps, b = static_cast<double>(end - start) * steps;
      const auto whole = [](double at) { return static_cast<int>(std::clamp(at + 1, 0.0, 1e6)); };
      from = std::max(from, whole(std::min(a, b) + 1e-6));
      to = std::min(to, whole(std::max(a, b) - 1e-6));
    };
    limit(edge.X, step.X, stepsX, last.X);
    limit(edge.Y, step.Y, stepsY, last.Y);

    for (int x = from; x < to; x += PixelsAtOnce) {
      const Place later{edge.X + RowsAhead * below.X + step.X * x, edge.Y + RowsAhead * below.Y + step.Y * x};
      if (later.Y >= 0 && later.Y <= last.Y) __builtin_prefetch(source.At(later));
    }

    uint32_t* pixel = pixels.Row(y);
    const Place start{edge.X + step.X * from, edge.Y + step.Y * from};
    Neighbours at(start, {start.X + step.X, start.Y + step.Y});
    const auto mixed = [&](uint64_t old, const Neighbours& places) {
      const Around a(source.At(places.First), source.Length), b(source.At(places.Second), source.Length);
      if ((a.Upper | a.Lower | b.Upper | b.Lower) == 0) return old;
      Two put = Between(a, b, places.Fractions);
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

}  // namespace Tovalen

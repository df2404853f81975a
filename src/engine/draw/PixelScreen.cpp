#include "engine/draw/PixelScreen.h"

#include <bit>

namespace Tovalen {

namespace {

constexpr int TileSize = 32;  // what has changed is found by tiles
constexpr int LargestKept = 400 * 400;  // of turned pictures, in pixels
constexpr size_t KeptPixels = 2 << 20, KeptCount = 10000;
// A look is kept once it was drawn so often: most come once or twice, and keeping them costs more than it saves.
constexpr size_t TimesToKeep = 3;
// Many looks come at the same time, and to keep them all at once would take long.
constexpr size_t PixelsKeptAFrame = 60000;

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

Vec2 OnPixels(Vec2 place) {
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
      corner = OnPixels(corner) + look->Corner;
      look = nullptr;
    }
  }

  corner = OnPixels(corner);
  const int left = static_cast<int>(corner.X), top = static_cast<int>(corner.Y);
  Mark mark{&picture, corner, {1, 0}, {0, 1}, tint, {}, {}, look};
  mark.Seen = Area{left, top, left + width, top + height}.Common(clip);
  const PixelPicture* drawn = &picture;
  if (look) {
    mark.Right = look->Right;
    mark.Down = look->Down;
    mark.Seen = Area{left, top, left + look->Width, top + look->Height}.Common(clip);
    drawn = look->Kept.get();
  }
  if (drawn && tint.A == 255) {
    const Area& solid = drawn->Solid;
    mark.Solid = Area{left + solid.Left, top + solid.Top, left + solid.Right, top + solid.Bottom}.Common(clip);
  }
  Add(mark);
}

// The picture's edges grow and slant by two pixels at a time, one at each end, so that like looks become one.
PixelScreen::Turned& PixelScreen::Turn(const PixelPicture& picture, Vec2 right, Vec2 down) {
  const Vec2 width{static_cast<float>(picture.Width), 0};
  const Vec2 height{0, static_cast<float>(picture.Height)};
  const Vec2 across = width + OnPixels((right * width.X - width) / 2) * 2;
  const Vec2 along = height + OnPixels((down * height.Y - height) / 2) * 2;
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
  if (!mark.Picture) return LayColor(pixels, mark.Tint, part);
  if (!mark.Look) return LayStraight(pixels, *mark.Picture, mark.Corner, mark.Tint, part);
  Turned& look = *mark.Look;
  const size_t size = static_cast<size_t>(look.Width) * look.Height;
  const auto lay = [&](const PixelRows& to, Vec2 place, Color tint, const Area& where) {
    LayTurned(to, *mark.Picture, place + look.Corner, look.Right, look.Down, tint, where);
  };
  if (!look.Kept && size <= LargestKept && look.DrawnPixels >= TimesToKeep * size && newlyKept < PixelsKeptAFrame) {
    Bitmap made(look.Width + 2, look.Height + 2);
    lay({made.Row(1) + 1, made.Width}, {}, {}, {0, 0, look.Width, look.Height});
    keptPixels += made.Pixels.size();
    newlyKept += made.Pixels.size();
    look.Kept = std::make_unique<PixelPicture>(std::move(made));
  }
  if (look.Kept) return LayStraight(pixels, *look.Kept, mark.Corner, mark.Tint, part);
  look.DrawnPixels += static_cast<size_t>(part.Right - part.Left) * (part.Bottom - part.Top);
  lay(pixels, mark.Corner, mark.Tint, part);
}

}  // namespace Tovalen

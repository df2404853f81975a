#include "engine/draw/PixelPicture.h"

#include <atomic>

namespace Tovalen {
namespace {

constexpr int SmallestSolid = 32;  // what hides less isn't worth the search
constexpr int FewestAlike = 64;

uint64_t NextId() {
  static std::atomic<uint64_t> made = 0;
  return ++made;
}

// The part around its middle that has no transparent pixel, without the frame.
Area FindSolid(const Bitmap& pixels) {
  const auto isSolid = [&](int x, int y) { return pixels.Row(y)[x] >= 0xff000000; };
  const int x = pixels.Width / 2, y = pixels.Height / 2;
  if (pixels.Width < SmallestSolid + 2 || pixels.Height < SmallestSolid + 2 || !isSolid(x, y)) return {};
  Area solid{x, y, x + 1, y + 1};
  while (solid.Left > 0 && isSolid(solid.Left - 1, y)) --solid.Left;
  while (solid.Right < pixels.Width && isSolid(solid.Right, y)) ++solid.Right;
  const auto isRowSolid = [&](int row) {
    return std::all_of(pixels.Row(row) + solid.Left, pixels.Row(row) + solid.Right,
                       [](uint32_t pixel) { return pixel >= 0xff000000; });
  };
  while (solid.Top > 0 && isRowSolid(solid.Top - 1)) --solid.Top;
  while (solid.Bottom < pixels.Height && isRowSolid(solid.Bottom)) ++solid.Bottom;
  return {solid.Left - 1, solid.Top - 1, solid.Right - 1, solid.Bottom - 1};
}

// The columns around its middle that look like that one: the first, and the one behind the last.
std::pair<int, int> FindAlike(const Bitmap& pixels) {
  const int middle = pixels.Width / 2;
  int first = 0, end = pixels.Width;
  for (int y = 0; y < pixels.Height && end - first >= FewestAlike; ++y) {
    const uint32_t* row = pixels.Row(y);
    const auto differs = [color = row[middle]](uint32_t pixel) { return pixel != color; };
    const auto left = std::find_if(std::reverse_iterator(row + middle), std::reverse_iterator(row + first), differs);
    first = static_cast<int>(left.base() - row);
    end = static_cast<int>(std::find_if(row + middle, row + end, differs) - row);
  }
  return {first, end};
}

void Widen(PixelPicture::Range& range, int first, int last) {
  range.Least = std::min(range.Least, first);
  range.Most = std::max(range.Most, last);
}

}  // namespace

PixelPicture::PixelPicture(Bitmap framed)
    : Id(NextId()),
      Width(framed.Width - 2),
      Height(framed.Height - 2),
      Solid(FindSolid(framed)),
      Framed(std::move(framed)) {
  Rows.resize(static_cast<size_t>(Framed.Height), {0, -1});
  for (int y = 0; y < Framed.Height; ++y) {
    const std::span row(Framed.Row(y), static_cast<size_t>(Framed.Width));
    const auto isSeen = [](uint32_t pixel) { return pixel != 0; };
    const int left = static_cast<int>(std::ranges::find_if(row, isSeen) - row.begin());
    const int right = static_cast<int>(row.rend() - std::find_if(row.rbegin(), row.rend(), isSeen)) - 1;
    if (left > right) continue;
    Rows[static_cast<size_t>(y)] = {left, right};
    Widen(Sums, left + y, right + y);
    Widen(Differences, left - y, right - y);
  }
  const auto [first, end] = FindAlike(Framed);
  if (end - first < FewestAlike) return;
  Alike = first;
  LeftOut = end - first - 2;
  Bitmap narrow(Framed.Width - LeftOut, Framed.Height);
  for (int y = 0; y < Framed.Height; ++y) {
    std::copy_n(Framed.Row(y), first + 2, narrow.Row(y));
    std::copy(Framed.Row(y) + end, Framed.Row(y) + Framed.Width, narrow.Row(y) + first + 2);
  }
  Framed = std::move(narrow);
}

}  // namespace Tovalen

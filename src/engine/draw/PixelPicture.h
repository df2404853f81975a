// A picture as it lies in memory, ready to be put on a PixelScreen.
#pragma once

#include "engine/draw/Bitmap.h"

namespace Tovalen {

// A part of a picture or of the screen in whole pixels; right and bottom lie outside.
struct Area {
  int Left = 0, Top = 0, Right = 0, Bottom = 0;

  bool IsEmpty() const { return Left >= Right || Top >= Bottom; }
  bool Holds(const Area& other) const {
    return Left <= other.Left && Top <= other.Top && Right >= other.Right && Bottom >= other.Bottom;
  }
  Area Common(const Area& other) const {
    return {std::max(Left, other.Left), std::max(Top, other.Top), std::min(Right, other.Right),
            std::min(Bottom, other.Bottom)};
  }
  friend bool operator==(const Area&, const Area&) = default;
};

struct PixelPicture {
  // Its pixels come with a transparent line around them, so that the edges blend when it is turned.
  explicit PixelPicture(Bitmap framed);

  size_t Bytes() const { return Framed.Pixels.size() * sizeof(uint32_t); }

  const uint64_t Id;
  const int Width, Height;  // without that line
  const Area Solid;  // what lies below this part can't be seen; counted without the line, too

  // The corners of most pictures are empty: between which columns each row shows something, and between which sums and
  // differences of column and row.
  struct Range {
    int Least = std::numeric_limits<int>::max(), Most = std::numeric_limits<int>::min();
  };
  std::vector<Range> Rows;
  Range Sums, Differences;

  // Most boxes are alike all across their middle: of such columns only the first two are kept.
  Bitmap Framed;
  int Alike = 0, LeftOut = 0;  // the first of them, and how many are missing
};

}  // namespace Tovalen

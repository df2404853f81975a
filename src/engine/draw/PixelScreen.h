// Draws without a graphics card, on pixels in memory. Each frame is given whole, and only what differs from the one
// before is drawn anew: a game that is left to itself leaves most of the processor to others.
#pragma once

#include "engine/draw/LayPixels.h"

namespace Tovalen {

class PixelScreen {
 public:
  PixelScreen(int width, int height);

  // On pixels of somebody else, such as a window, which saves a copy. What is drawn must stay there.
  void DrawOn(const PixelRows& place);

  void Begin();
  void GoOn();  // what is put from now on lies over what was drawn

  // Both are seen within the clip only. `corner` is where the picture's upper left corner comes; `right` and `down` are
  // the ways from one of its pixels to the next.
  void Fill(const Area& area, Color color, const Area& clip);
  void Put(const PixelPicture& picture, Vec2 corner, Vec2 right, Vec2 down, Color tint, const Area& clip);

  // Draws, and tells what has changed.
  const std::vector<Area>& Finish();

  const Bitmap& Pixels() const { return own; }  // nothing before it begins, and while it draws elsewhere
  const PixelRows& Rows() const { return pixels; }

 private:
  // How a picture looks that is turned or resized, in a frame of whole pixels. Most movements come again and again: what was
  // drawn a few times is kept.
  struct Turned {
    Vec2 Corner, Right, Down;
    int Width = 0, Height = 0;
    size_t DrawnPixels = 0;
    std::unique_ptr<PixelPicture> Kept;
  };
  struct Mark {
    const PixelPicture* Picture = nullptr;  // none: a plain area
    Vec2 Corner, Right, Down;
    Color Tint;
    Area Seen, Solid;  // the second hides all below
    Turned* Look = nullptr;  // of a picture that isn't straight
  };
  struct Tile {
    uint64_t Looks = 0;  // stands for all marks that are seen in the tile
    uint32_t First = 0;  // of these marks
  };

  Turned& Turn(const PixelPicture& picture, Vec2 right, Vec2 down);
  void Add(Mark mark);
  bool HasChanged(int column, int row) const;
  void FindChanges();
  void DrawRow(int row);
  void Draw(const Mark& mark, const Area& part);

  const Area whole;
  Bitmap own;
  PixelRows pixels;
  bool isElsewhere = false;  // since the last frame: all of it is drawn anew
  int columns, rows;
  std::vector<Mark> marks;
  std::vector<Tile> tiles, before;
  std::vector<Area> changes;
  std::unordered_map<uint64_t, Turned> turned, turnedBefore;  // what isn't used while the first fills is forgotten
  size_t keptPixels = 0, newlyKept = 0;
};

}  // namespace Tovalen

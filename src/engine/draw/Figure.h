// Free shapes: any outline, filled with colours that run through it, a line around, light at its upper edge, a foot.
#pragma once

#include "engine/draw/Bitmap.h"

namespace Tovalen {

struct Figure {
  struct Stop {
    Color Tint;
    float At = 0;  // from 0 to 1, where the colours run from and to
  };
  // A band in the shape of the outline. Light and foot lie inside of it, the shadow below.
  struct Edge {
    Color Tint{0, 0, 0, 0};
    float Height = 0;
  };
  enum Run : uint8_t {
    Straight,  // by `Way`
    Outwards,  // from the middle to the nearest sides
    Ball,  // from the upper left to the farthest corner
  };

  std::vector<Vec2> Outline;  // in canvas pixels
  bool IsOpen = false;  // only its line is drawn
  std::vector<Stop> Colors;  // none: only its line
  Run Running = Straight;
  float Way = 180;  // degrees, clockwise from the top: 180 is down
  std::optional<Rect> Room;  // in which the colours run, where it isn't just as large as the outline
  Color Line = Ink;
  float LineWidth = 0;  // half of it lies outside of the outline
  Edge Light, Foot, Shadow;
};

// Outlines that lie in a rectangle. The corners go clockwise from the upper left; each has a width and a height.
std::vector<Vec2> BoxOutline(const Rect& rect, const std::array<Vec2, 4>& corners);
std::vector<Vec2> DiscOutline(const Rect& rect);
std::vector<Vec2> SectorOutline(Vec2 middle, float radius, float hole, float from, float to);
std::vector<Vec2> RaysOutline(float radius, int count, float from);
// A line that runs through all points without bending sharply, but for those that are there twice.
std::vector<Vec2> Smooth(const std::vector<Vec2>& points, bool isOpen);

Rect BoundsOf(const std::vector<Vec2>& points);
Rect ReachOf(const Figure& figure);  // all that it draws

// `origin` becomes the pixel on which the point (0, 0) lies. What lies outside of `seen` may be left out.
Bitmap DrawFigure(const Figure& figure, float detail, const Rect& seen, Vec2& origin);

// Leaves only what lies within a figure.
void CutOut(Bitmap& pixels, const Figure& figure, float detail, Vec2 origin);

}  // namespace Tovalen

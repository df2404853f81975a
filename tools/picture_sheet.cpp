// Draws all named pictures in rows, those with feet as they stand in the world. See the script of the same name.
#include <SDL.h>

#include <iostream>

#include "engine/draw/Fighter.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/SdlPainter.h"

using namespace Tovalen;

namespace {

constexpr int columns = 8, rows = 12;
constexpr float cellWidth = CanvasWidth / columns, cellHeight = ShortestCanvas / rows, side = 96;

void DrawCell(Painter& painter, const std::string& name, Vec2 corner) {
  const Vec2 middle = corner + Vec2{cellWidth / 2, 18 + side / 2};
  const BodyParts& parts = Pictures::PartsOf(name);
  if (parts.Feet || parts.Arm || parts.IsInTheAir) {
    painter.Ellipse({middle.X - side * 0.4f, middle.Y + side * 0.42f, side * 0.8f, side * 0.2f}, {13, 42, 26, 100});
    DrawFighter(painter, parts.Arm ? name + "+Item_Weapon_11" : name, middle + Vec2{0, side * 0.52f}, side);
  } else {
    painter.Picture(name, {middle.X - side / 2, middle.Y - side / 2, side, side});
  }
  const TextStyle style{.Size = 15, .Bold = false, .Horizontal = AlignX::Center, .Wrap = false, .Shrink = true};
  painter.Text(name, {corner.X + 4, corner.Y + cellHeight - 26, cellWidth - 8, 20}, style);
}

}  // namespace

int main(int count, char** arguments) {
  std::vector<std::string> names;
  for (const std::string& name : Pictures::Names()) {
    const auto isAsked = [&](const char* start) { return name.starts_with(start); };
    if (count == 2 || std::any_of(arguments + 2, arguments + count, isAsked)) names.push_back(name);
  }
  SdlPainter painter(static_cast<int>(CanvasWidth), static_cast<int>(ShortestCanvas));
  for (size_t first = 0, page = 1; first < names.size(); first += columns * rows, ++page) {
    painter.Clear({});
    painter.Gradient({0, 0, CanvasWidth, ShortestCanvas}, {96, 140, 120}, {66, 104, 120});
    for (size_t i = first; i < std::min(names.size(), first + columns * rows); ++i) {
      const size_t cell = i - first;
      DrawCell(painter, names[i], {cell % columns * cellWidth, static_cast<float>(cell / columns) * cellHeight});
    }
    const std::string path = std::string(arguments[1]) + "/pictures_" + std::to_string(page) + ".png";
    if (!painter.SavePng(path)) return 1;
    std::cout << path << '\n';
  }
}

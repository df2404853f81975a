// How the grounds of the game look, as assets/maps.txt says.
#pragma once

#include "engine/draw/Shapes.h"

namespace Tovalen {

enum class MapPart : uint8_t { Far, Floor, Edge };

// Many of one thing, strewn over a part of the map. Lengths are in world units, pairs go from the least to the most.
struct MapThings {
  MapPart Part{};
  std::string Picture;  // or one of the soft colours below
  int Count = 0;
  Vec2 Size{1, 1};
  Vec2 Up;  // above the horizon, for what is far
  Color Tint;
};

struct MapLook {
  static constexpr std::string_view Spot = "spot";  // a patch on the ground
  static constexpr std::string_view Glow = "glow";  // shines all around
  static constexpr std::string_view Beam = "beam";  // falls in from above
  static constexpr std::string_view Haze = "haze";  // lies over what is far, up to its size

  Color SkyTop, SkyBottom, GroundTop, GroundBottom;
  std::vector<MapThings> Things;

  // None when the file has no map of this name.
  static const MapLook* Find(std::string_view name);

  // Reads another file in place of the game's own and returns what is wrong in it, one line for each fault.
  static std::vector<std::string> Load(const std::string& path);
};

}  // namespace Tovalen

// Named pictures, put together from colour glyphs and plain shapes as assets/pictures.txt says.
#pragma once

#include "engine/draw/Bitmap.h"

namespace Tovalen {

// A picture as pixels. `Center` is the middle of the square that it was made for; parts may reach out of that square.
struct DrawnPicture {
  Bitmap Pixels;
  Vec2 Center;
};

// A name may carry others: "Hero+Item_Weapon_03" puts the weapon where the hero's line has "$1". A single colour glyph
// is a name as well.
namespace Pictures {

bool Has(std::string_view name);

// For a square of `size` pixels. An unknown name gives a plain tile with its initials.
DrawnPicture Draw(std::string_view name, int size, bool grey = false, bool mirror = false);

// The slot of a thing of this grade, from 1 up; the highest shine.
BoxStyle GradeBox(int grade);

// Reads another file of pictures in place of the game's own and returns what is wrong in it, one line for each fault.
std::vector<std::string> Load(const std::string& path);

}  // namespace Pictures
}  // namespace Tovalen

// Named pictures, put together from glyphs, silhouettes and plain shapes as assets/pictures.txt says.
#pragma once

#include "engine/draw/Bitmap.h"

namespace Tovalen {

// A picture as pixels. `Center` is the middle of the square that it was made for; parts may reach out of that square.
struct DrawnPicture {
  Bitmap Pixels;
  Vec2 Center;
};

struct DrawnLook {
  bool Grey = false;
  bool Mirror = false;
  bool Bare = false;  // without the ink line
  bool White = false;  // its shape alone, within that line
  bool Asleep = false;  // with closed eyes
  float Detail = 1;  // pixels for one of the canvas: the ink line is as wide on every screen
  float Hue = 0, Light = 1, Rich = 1;  // as in PictureLook
};

// What somebody who stands in the world has besides the picture itself.
struct BodyParts {
  struct Tones {
    Color Top, Bottom;
  };
  struct Thing {
    std::string Picture;
    Vec2 At;  // its middle and its size, in shares of the body's square
    float Size = 1;
    float Turn = 0;
  };
  std::optional<Tones> Feet, Arm;  // the arm holds what is carried
  std::string Foot;  // its picture, where feet have no tones but those of the body
  Vec2 ArmAt;  // away from where most have it, in shares of the body's square
  bool IsInTheAir = false;
  std::vector<Thing> Behind;
  std::optional<Thing> Crown;  // of a boss, who loses it when he falls
};

// A name may carry others: "Hero+Item_Weapon_03" puts the weapon where the hero's line has "$1". A single colour glyph
// is a name as well.
namespace Pictures {

bool Has(std::string_view name);

// For a square of `size` pixels. An unknown name gives a plain tile with its initials.
DrawnPicture Draw(std::string_view name, int size, const DrawnLook& look = {});

constexpr float FootFlatness = 0.7f;  // of the picture of a foot

// Of what stands before the first "+" of the name.
const BodyParts& PartsOf(std::string_view name);

// What a fighter shows in its hand: "Name.held" if there is one.
std::string Held(std::string_view name);

// The glyph or silhouette with which the picture begins: "fire-axe".
std::string MadeOf(std::string_view name);

std::vector<std::string> Names();

// The slot of a thing of this grade, from 1 up; the highest shine.
BoxStyle GradeBox(int grade);

// Reads another file of pictures in place of the game's own and returns what is wrong in it, one line for each fault.
std::vector<std::string> Load(const std::string& path);

}  // namespace Pictures
}  // namespace Tovalen

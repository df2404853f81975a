// Somebody who stands in the world: a picture on two small feet, what flows behind it, and an arm that swings a weapon.
#pragma once

#include "engine/draw/Painter.h"

namespace Tovalen {

// The light that a swung blade leaves behind.
struct BladeLight {
  Color Light, Edge{61, 189, 255};
  float Size = 1;
};

struct FighterPose {
  float Swing = 0;  // degrees by which what it holds is turned forwards from where it is carried
  float Aim = 0;  // degrees by which the whole arm points down, to whom it strikes
  float Trace = 0;  // degrees through which its weapon has just come
  BladeLight Blade;
  float Step = 0;  // from -1 to 1: how high the left or the right foot is lifted
  bool LooksLeft = false;
  bool Mirror = false;  // of the picture, if it was drawn looking the other way
  bool White = false;  // just hit
  bool Asleep = false;
  Color Tint;

  static FighterPose Raised(float degrees) { return {.Swing = 1.3f * degrees, .Aim = -degrees}; }  // holds the arm up
};

// `name` as Pictures::Draw takes it: "Hero+Item_Weapon_03" holds that weapon. The picture is `height` wide and high, and
// stands on `ground`, both in pixels of the canvas.
void DrawFighter(Painter& painter, std::string_view name, Vec2 ground, float height, const FighterPose& pose = {});

}  // namespace Tovalen

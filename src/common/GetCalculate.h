// Directions and angles on the field.
#pragma once

#include "engine/Vec.h"

namespace Tovalen::GetCalculate {

// From one place to another, of length 1; zero when they are the same.
inline Vec3 Direction(Vec3 from, Vec3 to) {
  const Vec3 way = to - from;
  const float length = way.Length();
  return length < 0.00001f ? Vec3() : way * (1 / length);
}

// Degrees counter-clockwise from the right, as objects turn.
inline float Angle(Vec3 way) {
  return std::atan2(way.Y, way.X) * 180 / std::numbers::pi_v<float>;
}

}  // namespace Tovalen::GetCalculate

#pragma once

#include "engine/Vec.h"

// Which way a sprite looks is told by the sign of its scale.
namespace Tovalen::GetCalculate {

inline Vec3 ScaleAbsToFlip(Vec3 scale) {
  return {-std::abs(scale.X), scale.Y, scale.Z};
}
inline Vec3 ScaleFlipToAbs(Vec3 scale) {
  return {std::abs(scale.X), scale.Y, scale.Z};
}

}  // namespace Tovalen::GetCalculate

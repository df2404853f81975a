#include "engine/Random.h"

#include <random>

namespace Tovalen {

Random& Random::Shared() {
  static Random shared(uint64_t{std::random_device{}()} << 32 | std::random_device{}());
  return shared;
}

// SplitMix64: one word of state, every seed is a good one.
uint64_t Random::Next() {
  uint64_t z = state += 0x9e3779b97f4a7c15;
  z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
  z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
  return z ^ (z >> 31);
}

double Random::Value() {
  return static_cast<double>(Next() >> 11) * 0x1p-53;
}

int Random::Range(int from, int to) {
  if (to <= from) return from;
  const uint64_t count = static_cast<uint64_t>(int64_t{to} - from);
  return static_cast<int>(from + static_cast<int64_t>(Next() % count));
}

double Random::Range(double from, double to) {
  return from + (to - from) * Value();
}

Vec2 Random::InsideUnitCircle() {
  while (true) {
    const Vec2 point{static_cast<float>(Range(-1.0, 1.0)), static_cast<float>(Range(-1.0, 1.0))};
    if (point.X * point.X + point.Y * point.Y <= 1) return point;
  }
}

std::string Random::Id() {
  std::string id;
  for (const uint64_t half : {Next(), Next()}) {
    for (int shift = 60; shift >= 0; shift -= 4) id += "0123456789abcdef"[half >> shift & 15];
  }
  return id;
}

int Random::WeightedIndex(std::span<const float> weights) {
  float total = 0;
  for (const float weight : weights) total += std::max(weight, 0.0f);
  float rest = total * static_cast<float>(Value());
  int last = -1;
  for (int i = 0; i < static_cast<int>(weights.size()); ++i) {
    if (!(weights[i] > 0)) continue;
    if (rest < weights[i]) return i;
    rest -= weights[i];
    last = i;  // rounding may leave a little at the end
  }
  return last;
}

}  // namespace Tovalen

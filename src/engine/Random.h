// Chance: a small generator whose results are the same on every machine.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

// A row of draws that only depends on its seed.
class Random {
 public:
  explicit Random(uint64_t seed) : state(seed) {}

  // The one that the game draws from. It starts anywhere; whoever wants the same game twice seeds it.
  static Random& Shared();
  void Seed(uint64_t seed) { state = seed; }

  uint64_t Next();
  double Value();  // in [0, 1)
  int Range(int from, int to);  // the upper bound is excluded; an empty range gives its lower one
  double Range(double from, double to);  // in [from, to)
  Vec2 InsideUnitCircle();
  std::string Id();  // 32 lower-case hexadecimal digits

  // An index drawn by weight. Weights of 0 or less are never drawn; -1 when no weight is left.
  int WeightedIndex(std::span<const float> weights);

  template <class List>
  void Shuffle(List& list) {
    for (int i = static_cast<int>(std::size(list)) - 1; i > 0; --i) std::swap(list[i], list[Range(0, i + 1)]);
  }

 private:
  uint64_t state;
};

}  // namespace Tovalen

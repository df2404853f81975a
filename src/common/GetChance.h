// Everything that is left to chance.
#pragma once

#include "engine/Random.h"

namespace Tovalen::GetChance {

template <class List>
concept MaskedWeights = !std::convertible_to<const List&, std::span<const float>>;

bool IsTrue(double rate);  // 0: never, 1: always

// An index drawn by weight; the last one when all weights are 0, -1 when there are none.
int WeightRandomIndex(std::span<const float> weights);
template <MaskedWeights List>
int WeightRandomIndex(const List& weights) {
  return WeightRandomIndex(std::vector<float>(std::begin(weights), std::end(weights)));
}

// The key that lies where the drawn weight does; empty when there is none.
template <class List>
std::string WeightRandomIndexToKey(const std::vector<std::string>& keys, const List& weights) {
  const int index = WeightRandomIndex(weights);
  return index >= 0 && index < std::ssize(keys) ? keys[static_cast<size_t>(index)] : "";
}

std::string GetRandomKeyPick(const std::vector<std::string>& keys);  // each as likely; empty when there is none

}  // namespace Tovalen::GetChance

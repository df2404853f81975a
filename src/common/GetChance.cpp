#include "common/GetChance.h"

namespace Tovalen {

bool GetChance::IsTrue(double rate) {
  return Random::Shared().Value() < rate;
}

int GetChance::WeightRandomIndex(std::span<const float> weights) {
  const int drawn = Random::Shared().WeightedIndex(weights);
  return drawn >= 0 ? drawn : static_cast<int>(weights.size()) - 1;
}

std::string GetChance::GetRandomKeyPick(const std::vector<std::string>& keys) {
  if (keys.empty()) return "";
  if (keys.size() == 1) return keys.front();
  return keys[static_cast<size_t>(Random::Shared().Range(0, static_cast<int>(keys.size())))];
}

}  // namespace Tovalen

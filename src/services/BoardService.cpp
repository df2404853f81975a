#include "services/BoardService.h"

#include <charconv>

#include "engine/Number.h"

namespace Tovalen {

namespace {
constexpr int Mantissa = 1'000'000;
}

int RankingIntOrDoubleConvertSystem::GetDoubleToInt(double score) {
  if (!(score >= 0)) return 0;
  if (score < Mantissa) return ToInt32(score);
  // All digits of the number, so that no logarithm rounds 999999.9 up to the next digit.
  std::array<char, 400> digits{};
  const auto end = std::to_chars(digits.data(), digits.data() + digits.size(), std::trunc(std::min(score, 1e300)),
                                 std::chars_format::fixed, 0);
  int first = 0;
  std::from_chars(digits.data(), digits.data() + 6, first);
  return static_cast<int>(end.ptr - digits.data() - 6) * Mantissa + first;
}

double RankingIntOrDoubleConvertSystem::GetIntToDouble(int value) {
  if (value < Mantissa) return value;
  constexpr int mostZeros = 300;  // more than any game sends: a forged score stays a number
  return value % Mantissa * std::pow(10.0, std::min(value / Mantissa, mostZeros));
}

}  // namespace Tovalen

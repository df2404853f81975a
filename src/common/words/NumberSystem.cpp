#include "common/words/NumberSystem.h"

#include "common/words/LanguageSystem.h"

namespace Tovalen {

namespace {

// Cut after so many decimals, so that nothing looks like more than it is.
std::string Shorten(double number, double from, std::string_view pattern, int decimals) {
  std::string units = number < from ? "" : LanguageSystem::GetText("Lang_Number_Unit_Array");
  if (units.empty()) return FormatNumber(number, "#,##0");

  // What is too large for the last unit keeps all its digits before it.
  double group = std::trunc(number), withLower = 0;
  size_t unitAt = 0, unitEnd = units.find(',');
  while (group >= 1000 && unitEnd != units.npos) {
    withLower = group;
    group = std::trunc(group / 1000);
    unitAt = unitEnd + 1;
    unitEnd = units.find(',', unitAt);
  }
  double lowerGroup = std::fmod(withLower, 1000);
  lowerGroup -= std::fmod(lowerGroup, std::pow(10, 3 - decimals));
  return FormatNumber((group * 1000 + lowerGroup) / 1000, pattern) + units.substr(unitAt, unitEnd - unitAt);
}

}  // namespace

std::string NumberSystem::GetPowerTypeToString(double number, bool isNoDot, double minAbbreviateThreshold) {
  return Shorten(number, minAbbreviateThreshold, isNoDot ? "###.#" : "#.###", 3);
}

std::string NumberSystem::GetBattlePowerTypeToString(double number, bool isNoDot) {
  return Shorten(number, 1000, isNoDot ? "###.#" : "#.##", isNoDot ? 3 : 2);
}

}  // namespace Tovalen

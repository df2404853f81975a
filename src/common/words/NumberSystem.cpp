#include "common/words/NumberSystem.h"

#include "common/words/LanguageSystem.h"

namespace Tovalen {

std::string NumberSystem::GetPowerTypeToString(double number, bool isNoDot, double minAbbreviateThreshold) {
  std::string units = number < minAbbreviateThreshold ? "" : LanguageSystem::GetText("Lang_Number_Unit_Array");
  if (units.empty()) return FormatNumber(number, "#,##0");

  // Round numbers as large as 10^39 are stored a little too low, and would read "999.999ah" in place of "1ai".
  constexpr double storedTooLow = 1e-14;
  // What is too large for the last unit keeps all its digits before it.
  double group = std::trunc(number * (1 + storedTooLow)), withLower = 0;
  size_t unitAt = 0, unitEnd = units.find(',');
  while (group >= 1000 && unitEnd != units.npos) {
    withLower = group;
    group = std::trunc(group / 1000);
    unitAt = unitEnd + 1;
    unitEnd = units.find(',', unitAt);
  }
  const double shown = (group * 1000 + std::fmod(withLower, 1000)) / 1000;
  return FormatNumber(shown, isNoDot ? "###.#" : "#.###") + units.substr(unitAt, unitEnd - unitAt);
}

std::string NumberSystem::GetBattlePowerTypeToString(double number, bool isNoDot) {
  return GetPowerTypeToString(number, isNoDot, 1000);
}

}  // namespace Tovalen

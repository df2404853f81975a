#include "common/words/NumberSystem.h"

#include "common/words/LanguageSystem.h"

namespace Tovalen {

std::string NumberSystem::GetPowerTypeToString(double number, bool isNoDot, double minAbbreviateThreshold) {
  std::string units = number < minAbbreviateThreshold ? "" : LanguageSystem::GetText("Lang_Number_Unit_Array");
  if (units.empty()) return FormatNumber(number, "#,##0");

  // What is too large for the last unit keeps all its digits before it.
  double group = std::trunc(number), lowerGroup = 0;
  size_t unitAt = 0, unitEnd = units.find(',');
  while (group >= 1000 && unitEnd != units.npos) {
    lowerGroup = std::fmod(group, 1000);
    group = std::trunc(group / 1000);
    unitAt = unitEnd + 1;
    unitEnd = units.find(',', unitAt);
  }
  return FormatNumber((group * 1000 + lowerGroup) / 1000, isNoDot ? "###.#" : "#.###") +
         units.substr(unitAt, unitEnd - unitAt);
}

}  // namespace Tovalen

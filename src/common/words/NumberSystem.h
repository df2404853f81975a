// How large numbers are written.
#pragma once

namespace Tovalen {

// Shows the highest group of three digits with the next one as its decimals, and the unit of that group. The units are
// a text with commas, "Lang_Number_Unit_Array"; the first one belongs to the numbers below a thousand.
struct NumberSystem {
  static std::string GetPowerTypeToString(double number, bool isNoDot, double minAbbreviateThreshold = 10000);
  static std::string GetBattlePowerTypeToString(double number, bool isNoDot);
};

}  // namespace Tovalen

// What growing costs, and what a grown thing adds.
#pragma once

namespace Tovalen {

struct AbilityInfo;

struct CalculationPlayerLevelSystem {
  static int64_t GetNeedExp(int level);  // to the next level
};

struct CalculationEquipmentEnchantSystem {
  static double GetEquipStatValue(int level, double startValue, double upgradePer);  // cut after four decimals
};

struct CalculationAbilityStatSystem {
  static double GetStatValue(const AbilityInfo& ability, int abilityLevel);
};

}  // namespace Tovalen

#include "stat/GrowthFormulas.h"

#include "data/tables/AbilitySTO.h"
#include "engine/Number.h"

namespace Tovalen {

int64_t CalculationPlayerLevelSystem::GetNeedExp(int level) {
  const float multiplier = AbilitySTO::GetInstance().AbilitySettingData.Level_Exp_Timeline_Multiplier;
  if (level <= 1000) return ToInt64(multiplier * static_cast<float>(3 * level * level + 30));
  if (level <= 10000) return ToInt64(multiplier * static_cast<float>((level - 1000) * 2000 + 3'000'030));
  const double above = level - 10000.0;
  return ToInt64((std::log10(above + 10) * above * 5000 + 21'000'030) * multiplier);
}

double CalculationEquipmentEnchantSystem::GetEquipStatValue(int level, double startValue, double upgradePer) {
  return std::trunc((level * upgradePer + startValue) * 10000) * 0.0001;
}

double CalculationAbilityStatSystem::GetStatValue(const AbilityInfo& ability, int abilityLevel) {
  return ability.Start_Stat + ability.Upgrade_Stat_Per * abilityLevel;
}

}  // namespace Tovalen

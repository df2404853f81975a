// Abilities: what gold and stat points buy, level by level. Each is a row of AbilitySTO and raises one stat.
#pragma once

#include "data/tables/AbilitySTO.h"
#include "engine/LiveText.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct AbilityInfoSystem {
  static const AbilityInfo& GetAbilityInfo(std::string_view abilityKey);  // an unknown key is reported
};

struct AbilityInventoryRecordSystem {
  static int GetAbilityLevel(std::string_view abilityKey);
};

struct AbilityCheckSystem {
  static LiveText WhyLocked(std::string_view abilityKey);  // blank: it can be raised
  static bool IsGoldWorthAVisit();  // it buys some levels at once, and not of health only
  static bool IsStatPointLeft();  // and an ability that takes it
  // Of the abilities that can be paid now; blank: none can.
  static std::string FindCheapest(const UpgradeTrack& track, const std::vector<std::string>& abilityKeys);
};

// Both kinds take the same road; only their words differ.
extern const UpgradeTrack GoldAbility, StatPointAbility;

// Gives back all points that the levels gave, for a price.
struct AbilityStatPointResetSystem {
  static bool IsOpen();
  static bool IsAnySpent();
  static bool OnReset();  // false: there was nothing to give back, or it wasn't paid for
};

}  // namespace Tovalen

// Herb traits: a herb raises one of them by a level. All have their first level from the start.
#pragma once

#include "common/open/Lock.h"
#include "data/tables/AbilitySTO.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct StatData;

struct HerbTraitInfoSystem {
  static const HerbTraitInfo& GetTraitInfo(std::string_view traitKey);  // an unknown key is reported
  static std::vector<std::string> GetTraitKeyList();  // as they stand on the screen
  static void AddStats(StatData& stats);
};

struct HerbTraitCheckSystem {
  static Lock LockOf(std::string_view traitKey);
  static bool IsPossibleUpgradeEvenOne();
};

extern const UpgradeTrack HerbTraitUpgrade;

}  // namespace Tovalen

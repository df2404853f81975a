// Masteries: a tree for each category, in which one opens the next. A category opens once the one before is complete.
#pragma once

#include "data/tables/MasterySTO.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct StatData;

struct MasteryInfoSystem {
  static const MasteryPlayerInfo& GetPlayerMasteryInfo(std::string_view masteryKey);  // an unknown key is reported
  static std::vector<std::string> GetPlayerMasteryKeyList(MasteryCategoryTypeEnum category);  // row by row
  static void AddStats(StatData& stats);
};

struct MasteryCheckSystem {
  static bool IsOpenPlayerMastery(std::string_view masteryKey);
  static bool IsMaxPlayerMastery(std::string_view masteryKey);
  static bool IsCategoryUnlocked(MasteryCategoryTypeEnum category);
  static bool IsPossibleUpgradeEvenOne();
};

extern const UpgradeTrack MasteryUpgrade;

}  // namespace Tovalen

// Stage collections: what monsters drop in the stages of a mode buys levels, each of which raises a stat.
#pragma once

#include "data/tables/CollectionSTO.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct StatData;

// Modes are values of StageModeEnum.
struct CollectionStageInfoSystem {
  static const CollectionStageStatInfo& GetStageCollectionStatInfo(std::string_view collectionKey);
  static std::vector<std::string> GetStageCollectionKeyList(int mode);
  static std::string GetStageCollectionUpgradeNeedItemKey(int mode);
  static int GetPlayMode();  // of the stage that is played
  static void AddStats(StatData& stats);
};

struct CollectionStageCheckSystem {
  static float GetFillAmount(int mode);  // of all its levels, 0 to 1
  static bool IsPossibleUpgradeEvenOne(int levels = 1);  // of one thing, in the mode that is played
};

extern const UpgradeTrack StageCollectionUpgrade;

}  // namespace Tovalen

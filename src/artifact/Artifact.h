// Artifacts: things from a giant's bedroom, some for each mode. Copies of one raise its level, with luck; at the last level
// they turn into diamonds.
#pragma once

#include "common/open/Lock.h"
#include "data/tables/ArtifactSTO.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct ArtifactInfoSystem {
  static const ArtifactInfo& GetArtifactInfo(std::string_view artifactKey);  // an unknown key is reported
  static std::vector<std::string> GetArtifactKeyListByMode(ArtifactModeEnum mode);
};

struct ArtifactCheckSystem {
  static bool IsMaxLevel(std::string_view artifactKey);
  static bool IsAllMax();
  static bool IsAllMaxByMode(ArtifactModeEnum mode);
  static Lock LockOf(ArtifactModeEnum mode);
  static bool IsPossibleMergeEvenOne();
};

// Which mode the player looks at, and draws from.
struct ArtifactRecordSystem {
  static ArtifactModeEnum GetArtifactMode();
  static void OnSetArtifactMode(ArtifactModeEnum mode);
};

// What a summon draws: any of the mode, as likely as the others.
struct ArtifactPickUpSystem {
  static std::vector<std::string> GetPickUpItemKeyList(ArtifactModeEnum mode, int count);
};

// Copies pay for a level, whether it comes or not.
extern const UpgradeTrack ArtifactMerge;

struct ItemArtifactUpgradeSystem {
  static double GetMergeChance(int level);  // to reach it; 0 for one that the table lacks
  static int OnArtifactAllUpgrade();  // as often as there are copies; how many levels it brought
};

struct ItemArtifactRefundSystem {
  static int64_t GetRefundItemAmount(std::string_view artifactKey);  // diamonds for all copies; 0 before the last level
  static bool OnRefundUseArtifact(std::string_view artifactKey);
};

}  // namespace Tovalen

// Rites: points of the monthly dungeon go into them, one for each level. Its experience raises the rites as a whole, which opens
// one after the other and gives a bonus now and then.
#pragma once

#include "data/tables/RiteSTO.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct RiteInfoSystem {
  static const RiteSlotInfo& GetSlotInfo(std::string_view riteKey);  // an unknown key is reported
  static std::vector<std::string> GetAllSlotList();  // in the order in which they open
  static int GetCurrentRiteLevel();  // of the rites as a whole, by all experience ever gained
};

struct RiteCheckSystem {
  static bool IsSlotUnlocked(std::string_view riteKey);
  static bool IsPossibleUpgradeEvenOne();
};

extern const UpgradeTrack RiteUpgrade;

}  // namespace Tovalen

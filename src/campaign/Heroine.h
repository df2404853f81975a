// A heroine sleeps on and snores in tune: whoever hears her songs fights better. Lullabies make them better still.
#pragma once

#include "common/open/Lock.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct CampaignHeroineStatInfo;
struct StatData;

struct CampaignHeroineInfoSystem {
  static std::string GetHeroineFirstItemKey();
  static const CampaignHeroineStatInfo& GetHeroineStatInfo(std::string_view songKey);  // an unknown key is reported
  static std::vector<std::string> GetHeroineStatList(std::string_view heroineKey);  // her songs
  static void AddStats(StatData& stats);  // of all who were found
};

struct CampaignHeroineCheckSystem {
  static bool IsHaveHeroine(std::string_view itemKey);
  static Lock LockNow();  // until one was found
  static Lock SongLock();  // the operators can silence them
  static bool IsPossibleUpgradeEvenOne();
  static bool IsAllMax(std::string_view heroineKey);
};

extern const UpgradeTrack HeroineSongs;

}  // namespace Tovalen

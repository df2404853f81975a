// Honors: titles that are earned once, by what the player has reached. Owning one makes the hero stronger for good; one of
// them may be worn, which is for show.
#pragma once

#include "data/tables/HonorSTO.h"

namespace Tovalen {

struct StatData;

struct HonorProgress {
  double Now = 0, Goal = 1;
};

struct HonorInfoSystem {
  static const HonorInfoRowData& GetHonorInfo(std::string_view honorKey);  // an unknown key is reported
  static std::vector<std::string> GetAllHonorKeysSorted();
  static void AddStats(StatData& stats);
};

struct HonorCheckSystem {
  static bool IsOwned(std::string_view honorKey);
  static HonorProgress GetProgress(std::string_view honorKey);
  static bool IsConditionMet(std::string_view honorKey);
  static bool IsAvailable(std::string_view honorKey);  // can be claimed now
  static bool HasAvailableHonor();
};

struct HonorRecordSystem {
  static std::string GetEquippedHonorKey();  // blank: none
  static bool EquipHonor(std::string_view honorKey);  // takes off the other; one that isn't owned changes nothing
  static bool UnequipHonor();
  static void MarkAsRead(std::string_view honorKey);

  // What the table has dropped since goes, and one is worn at most.
  static void OnStartNormalizeOwnedData();
};

struct HonorClaimSystem {
  static bool OnClaim(std::string_view honorKey);
};

}  // namespace Tovalen

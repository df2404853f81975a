// Copies of a skill raise its level, and at the highest one merge into the next skill of the ladder.
#pragma once

#include "progress/Upgrade.h"

namespace Tovalen {

extern const UpgradeTrack SkillLevels;

// What one skill won when all were raised at once.
struct SkillGain {
  std::string SkillKey;
  int LevelBefore = 0;
  int LevelNow = 0;
  int64_t Merges = 0;
};

// Whether copies reach for a level or a merge.
struct SkillCheckSystem {
  static bool IsGet(std::string_view skillKey);
  static bool IsMaxLevel(std::string_view skillKey);
  static bool IsLastSkill(std::string_view skillKey);  // merges into nothing
  static bool IsUpgradePossible(std::string_view skillKey);  // by a level
  static int64_t GetMaxMergeCount(std::string_view skillKey);
  static bool IsPossibleUpgradeOrMerge();  // any of them
};

// Spends copies on levels and merges.
struct SkillUpgradeOrMergeSystem {
  // Copies for the next step, be it a level or a merge; 0 when there is none.
  static int64_t GetNeedUpgradeOrMergeAmount(std::string_view skillKey);

  static bool OnSetOneSkillUpgradeOrMerge(std::string_view skillKey);  // one step
  // As far as the copies go, from the lowest up, so that what was made merges on.
  static std::vector<SkillGain> OnSetSkillUpgradeAndMerge();
};

}  // namespace Tovalen

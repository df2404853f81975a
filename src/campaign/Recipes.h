// Useful things that somebody of the towns makes of what is found along the road. Each one that the player has raises a
// stat, up to as many as he can have. Some recipes have to be found first.
#pragma once

#include "common/open/Lock.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct CampaignRecipeInfo;
struct StatData;

struct CampaignMaterialRecipeInfoSystem {
  static const CampaignRecipeInfo& GetRecipeInfo(std::string_view recipeKey);  // an unknown key is reported
  static std::vector<std::string> GetRecipeKeyList(std::string_view npcKey);
  static double GetMaterialStatValue(std::string_view recipeKey, int64_t amount);  // of so many
  static void AddStats(StatData& stats);
};

struct CampaignMaterialRecipeCheckSystem {
  static Lock LockOf(std::string_view recipeKey);
  static bool IsPossibleMergeRecipeEvenOne(std::string_view npcKey);
};

extern const UpgradeTrack MaterialRecipes;  // to make one is a level: as many are there as the player has

void AddRecipeItemKinds();

}  // namespace Tovalen

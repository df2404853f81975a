// The magic workshop makes one piece of gear after the other, each in its time, and merges pieces that nobody needs.
#pragma once

#include "data/enums/ItemEnums.h"
#include "engine/DateTime.h"

namespace Tovalen {

struct ForgeRecipeRowData;
struct ForgeSynthRowData;

struct PartnerForgeInfoSystem {
  static std::vector<std::string> GetForgeRecipeListBySlotType(ItemTypeEnum slot);  // None: all; in their order
  static const ForgeRecipeRowData* GetCurrentRecipe();  // none: the workshop is free
  static DateTime GetEndDateTime();
};

struct PartnerForgeCheckSystem {
  static bool CanStartForge(std::string_view recipeKey);  // but for the price
  static int GetSpeedUpSeconds(std::string_view itemKey);  // 0: it can't
  static bool CanClaim();
};

struct PartnerForgeRecordSystem {
  static bool OnStartForge(std::string_view recipeKey);
  static bool OnSpeedUp(std::string_view itemKey);
  static bool OnClaimForgeResult();
};

struct PartnerForgeTimerSystem {
  static void OnPlaySceneRestoreForgeSchedules();  // what was begun before the game closed
};

struct PartnerSynthSystem {
  // Free pieces that fit, the lowest first.
  static std::vector<std::string> GetSynthCandidateGearList(const ForgeSynthRowData& rule);
  static bool CanSynthesize(std::string_view synthKey, const std::vector<std::string>& pieceKeys);
  static bool OnSynthesize(std::string_view synthKey, const std::vector<std::string>& pieceKeys);
};

}  // namespace Tovalen

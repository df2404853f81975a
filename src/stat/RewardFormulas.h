// What gold, experience and content modes pay. Packs are scaled in lists of their own; tables never change.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

struct BattleData;

struct CalculationStageGoldAndExpRewardConvertSystem {
  static int64_t GetStagePerToGold(int stageLevel);
  static int64_t GetStagePerToExp(int stageLevel);
  static int64_t GetStagePerTo(std::string_view itemKey, int stageLevel);  // 0 of all but these two

  // Gold and experience become those of the stage, whatever the pack says.
  static void OnSetGoldAndExpByStageLevelPer(std::vector<ItemInventoryData>& items, int stageLevel);

  // Gold and experience times what the player's stats gain.
  static void OnSetGoldAndExpByGetPer(std::vector<ItemInventoryData>& items, const BattleData& player);
};

// The general boss has no end: each step of damage is a thousand times the one before.
struct CalculationContentGeneralBossSystem {
  static double GetCalculateGoalDamage(int stepLevel);
  static int GetGoalDamageToStepLevel(double damage);
  static int64_t GetItemRewardAmount(int nextStepLevel);
  static void ApplyMonthlyRewardPackMultiplier(std::vector<ItemInventoryData>& items, int multiplierStepLevel);
};

struct CalculationInfiniteTowerFloorToStageLevelSystem {
  static int GetStageLevelByFloorLevel(int floorLevel);
};

}  // namespace Tovalen

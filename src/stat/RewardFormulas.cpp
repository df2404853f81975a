/*
 * Computes what a stage pays in gold and experience, what the general boss asks and gives per
 * step, and which stage level a tower floor stands for. The reward methods change the list they
 * are handed, in place, and keep no state between calls. For gold and experience the stage amounts
 * have to be set before the player's gain is multiplied in, since setting them overwrites what was
 * there.
 */
#include "stat/RewardFormulas.h"

#include "data/records/BattleRecords.h"
#include "engine/Number.h"
#include "item/ItemPack.h"

namespace Tovalen {
namespace {

using Items = std::vector<ItemInventoryData>;

// Changes all entries with this key, so a key that is in the list twice pays twice. A key that
// isn't in the list is not added.
void SetAmount(Items& items, std::string_view itemKey, int64_t amount) {
  for (ItemInventoryData& item : items) {
    if (item.ItemKey == itemKey) item.Amount = amount;
  }
}

void Multiply(Items& items, std::string_view itemKey, double per) {
  for (ItemInventoryData& item : items) {
    if (item.ItemKey == itemKey) item.Amount = ToInt64(per * static_cast<double>(item.Amount));
  }
}

}  // namespace

int64_t CalculationStageGoldAndExpRewardConvertSystem::GetStagePerToGold(int stageLevel) {
  // Grows faster than the level: level 1 gives 10, level 16 gives 32 * 10 = 320.
  return ToInt64(std::pow(stageLevel, 1.25) * 10);
}

int64_t CalculationStageGoldAndExpRewardConvertSystem::GetStagePerToExp(int stageLevel) {
  // Widened before the multiplication, so that the product is computed in 64 bits.
  return int64_t{stageLevel} * 3;
}

int64_t CalculationStageGoldAndExpRewardConvertSystem::GetStagePerTo(std::string_view itemKey, int stageLevel) {
  return itemKey == "Item_Gold"  ? GetStagePerToGold(stageLevel)
         : itemKey == "Item_Exp" ? GetStagePerToExp(stageLevel)
                                 : 0;
}

void CalculationStageGoldAndExpRewardConvertSystem::OnSetGoldAndExpByStageLevelPer(Items& items, int stageLevel) {
  SetAmount(items, "Item_Gold", GetStagePerToGold(stageLevel));
  SetAmount(items, "Item_Exp", GetStagePerToExp(stageLevel));
}

// The stats are whole factors, not additions to 1: with a GetGoldPer of 1.5, 200 gold become 300,
// and with 0 nothing is left.
void CalculationStageGoldAndExpRewardConvertSystem::OnSetGoldAndExpByGetPer(Items& items, const BattleData& player) {
  Multiply(items, "Item_Gold", player.GetGoldPer);
  Multiply(items, "Item_Exp", player.GetExpPer);
}

double CalculationContentGeneralBossSystem::GetCalculateGoalDamage(int stepLevel) {
  return std::pow(1000, stepLevel);
}

// Counts the goals that the damage exceeds. Reaching one exactly isn't enough: 1000 gives step 0,
// 1001 gives step 1, and 1000000 is still step 1. The loop ends even for infinite damage, because
// the goal itself becomes infinite at step 103.
int CalculationContentGeneralBossSystem::GetGoalDamageToStepLevel(double damage) {
  int step = 0;
  while (damage > GetCalculateGoalDamage(step + 1)) ++step;
  return step;
}

int64_t CalculationContentGeneralBossSystem::GetItemRewardAmount(int nextStepLevel) {
  return int64_t{nextStepLevel} * 10000;
}

void CalculationContentGeneralBossSystem::ApplyMonthlyRewardPackMultiplier(Items& items, int multiplierStepLevel) {
  // A step of 0 or less leaves the pack as it is instead of multiplying it away.
  if (multiplierStepLevel > 0) ItemMultipleSystem::OnMultipleMergeList(items, multiplierStepLevel);
}

int CalculationInfiniteTowerFloorToStageLevelSystem::GetStageLevelByFloorLevel(int floorLevel) {
  // Computed in float up to the rounding; doing it in double could move a floor whose value lies
  // close to a half. Floor 1 gives 550, floor 10 gives about 1129.46 and so 1129.
  return ToInt32(RoundHalfEven(std::pow(static_cast<float>(floorLevel), 1.1f) * 50 + 500));
}

}  // namespace Tovalen

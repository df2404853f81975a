#include "stat/RewardFormulas.h"

#include "common/GetDataRealTime.h"
#include "data/records/BattleRecords.h"
#include "data/tables/MonsterSTO.h"
#include "data/tables/StageSTO.h"
#include "engine/Number.h"
#include "item/ItemPack.h"
#include "stage/EventItemDrops.h"
#include "stage/StageProgress.h"

namespace Tovalen {
namespace {

using Items = std::vector<ItemInventoryData>;

void Append(Items& items, const Items& more) {
  items.insert(items.end(), more.begin(), more.end());
}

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

// Gold, experience and whatever else one kill brings in this stage, whoever dies.
Items StageRewards(const StageInfo& info, int stageLevel, const BattleData& player) {
  Items items = ItemPackSystem::GetItemPackList(info.Stage_Reward_Pack_Key);
  CalculationStageGoldAndExpRewardConvertSystem::OnSetGoldAndExpByStageLevelPer(items, stageLevel);
  CalculationStageGoldAndExpRewardConvertSystem::OnSetGoldAndExpByGetPer(items, player);
  return items;
}

// The item that all stages around this level drop.
void AppendLevelReward(Items& items, int stageLevel, int64_t kills) {
  ItemInventoryData reward = StageInfoSystem::GetStageLevelRewardItemData(stageLevel);
  if (reward.ItemKey.empty()) return;
  reward.Amount = SaturatingMultiply(kills, reward.Amount);
  items.push_back(std::move(reward));
}

}  // namespace

int64_t CalculationStageGoldAndExpRewardConvertSystem::GetStagePerToGold(int stageLevel) {
  return ToInt64(std::pow(stageLevel, 1.25) * 10);
}

int64_t CalculationStageGoldAndExpRewardConvertSystem::GetStagePerToExp(int stageLevel) {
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

void CalculationStageGoldAndExpRewardConvertSystem::OnSetGoldAndExpByGetPer(Items& items, const BattleData& player) {
  Multiply(items, "Item_Gold", player.GetGoldPer);
  Multiply(items, "Item_Exp", player.GetExpPer);
}

Items CalculationStageRewardItemSystem::GetStageOneMonsterRewardList(const StageInfo& info,
                                                                     std::string_view monsterRewardPackKey,
                                                                     int stageLevel, const BattleData& player) {
  Items rewards = StageRewards(info, stageLevel, player);
  Append(rewards, ItemPackSystem::GetItemPackList(monsterRewardPackKey));
  AppendLevelReward(rewards, stageLevel, 1);
  return rewards;
}

Items CalculationIdleRewardSystem::GetIdleRewardPackageByTotalMinutes(int totalMinutes, int targetStageLevel,
                                                                      int killCount, const BattleData& player) {
  const StageInfo* info = StageInfoSystem::GetStageInfo(targetStageLevel);
  if (!info) return {};

  Items rewards;
  const auto addMonsters = [&](std::string_view spawnKey, float share) {
    const int kills = ToInt32(static_cast<float>(killCount) * share);
    for (const IdleRewardMonsterStruct& monster : GetMonsterKeyAndSpawnCountList(spawnKey, totalMinutes, kills)) {
      Items drops = ItemPackSystem::GetItemPackList(monster.RewardPackKey);
      ItemMultipleSystem::OnMultipleMergeList(drops, monster.SpawnCount);
      Append(rewards, drops);
    }
  };
  addMonsters(info->Animal_Monster_Spawn_Key, 0.66f);
  addMonsters(info->Plant_Monster_Spawn_Key, 0.34f);

  Items stageRewards = StageRewards(*info, targetStageLevel, player);
  const DateTime start = GetDataRealTime.ServerDateTime.AddMinutes(-totalMinutes);
  Append(stageRewards, StageEventItemDropSystem::GetEventItemByIdleStartDateTime(start));
  const int64_t kills = SaturatingMultiply(totalMinutes, killCount);
  ItemMultipleSystem::OnMultipleMergeList(stageRewards, kills);
  Append(rewards, stageRewards);
  AppendLevelReward(rewards, targetStageLevel, kills);
  return ItemInventoryDataListMergeSystem::GetMergeToUniqueList(rewards);
}

std::vector<CalculationIdleRewardSystem::IdleRewardMonsterStruct>
CalculationIdleRewardSystem::GetMonsterKeyAndSpawnCountList(std::string_view spawnKey, int totalMinutes,
                                                            int killCount) {
  std::vector<IdleRewardMonsterStruct> monsters;
  const auto* pack = MonsterSTO::GetInstance().MonsterSpawnPackListDic.Find(spawnKey);
  if (!pack) return monsters;
  int total = 0;
  for (const MonsterSpawnPackData& row : *pack) total += row.Spawn_Count;
  const float killsOfOne = total > 0 ? static_cast<float>(killCount) / static_cast<float>(total) : 0;
  for (const MonsterSpawnPackData& row : *pack) {
    const float kills = killsOfOne * static_cast<float>(row.Spawn_Count) * static_cast<float>(totalMinutes);
    monsters.push_back({row.Monster_Key, row.Reward_Pack_Key, ToInt32(kills)});
  }
  return monsters;
}

double CalculationContentGeneralBossSystem::GetCalculateGoalDamage(int stepLevel) {
  return std::pow(1000, stepLevel);
}

int CalculationContentGeneralBossSystem::GetGoalDamageToStepLevel(double damage) {
  int step = 0;
  while (damage > GetCalculateGoalDamage(step + 1)) ++step;
  return step;
}

int64_t CalculationContentGeneralBossSystem::GetItemRewardAmount(int nextStepLevel) {
  return int64_t{nextStepLevel} * 10000;
}

void CalculationContentGeneralBossSystem::ApplyMonthlyRewardPackMultiplier(Items& items, int multiplierStepLevel) {
  if (multiplierStepLevel > 0) ItemMultipleSystem::OnMultipleMergeList(items, multiplierStepLevel);
}

int CalculationInfiniteTowerFloorToStageLevelSystem::GetStageLevelByFloorLevel(int floorLevel) {
  return ToInt32(RoundHalfEven(std::pow(static_cast<float>(floorLevel), 1.1f) * 50 + 500));
}

}  // namespace Tovalen

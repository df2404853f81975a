#include "stage/StageRewards.h"

#include "common/GetDataRealTime.h"
#include "data/tables/MonsterSTO.h"
#include "data/tables/StageSTO.h"
#include "engine/Number.h"
#include "item/ItemPack.h"
#include "stage/EventItemDrops.h"
#include "stage/StageProgress.h"
#include "stat/RewardFormulas.h"

namespace Tovalen {
namespace {

using Items = std::vector<ItemInventoryData>;

void Append(Items& items, const Items& more) {
  items.insert(items.end(), more.begin(), more.end());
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

}  // namespace Tovalen

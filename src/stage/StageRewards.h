// What a kill in the main world pays, and the time away.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

struct BattleData;
struct StageInfo;

struct CalculationStageRewardItemSystem {
  // One kill in the main world. The monster's own pack may be blank.
  static std::vector<ItemInventoryData> GetStageOneMonsterRewardList(const StageInfo& info,
                                                                     std::string_view monsterRewardPackKey,
                                                                     int stageLevel, const BattleData& player);
};

struct CalculationIdleRewardSystem {
  struct IdleRewardMonsterStruct {
    std::string MonsterKey;
    std::string RewardPackKey;
    int SpawnCount = 0;
  };

  // All that the time away pays, at so many kills a minute.
  static std::vector<ItemInventoryData> GetIdleRewardPackageByTotalMinutes(int totalMinutes, int targetStageLevel,
                                                                           int killCount, const BattleData& player);

  // How many of each monster of a spawn pack would have died.
  static std::vector<IdleRewardMonsterStruct> GetMonsterKeyAndSpawnCountList(std::string_view spawnKey,
                                                                             int totalMinutes, int killCount);
};

}  // namespace Tovalen

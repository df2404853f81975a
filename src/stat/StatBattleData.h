// From stats to what a fight computes with.
#pragma once

#include "data/records/BattleRecords.h"

namespace Tovalen {

struct MonsterSpawnPackData;

struct StatStatDicRecordSystem {
  // Temporary entries count in the running battle, not in the lasting strength.
  static StatData GetStatDicSumToNewStatData(const StatDic& statDic, bool isIncludeTemporary);
};

struct StatBattleDataSystem {
  static BattleData GetSetStatBattleData(const StatData& sum);

  static BattleData GetRealTimeBattleData(const StatDic& statDic);  // for the running battle
  static BattleData GetNormalBattleData(const StatDic& statDic);  // for battle power and time away: lasting stats only

  // The result keeps its current HP.
  static void OnMergeBattleDataToResultBattleData(const BattleData& a, const BattleData& b, BattleData& result);

  static float GetAttackDelay(float attackSpeed) { return 1 / attackSpeed; }
};

// Monsters have one entry of stats, made from the row of their spawn pack and the stage level.
struct StatMonsterDefaultToDicSystem {
  static void OnSetMainStagePackStatToMonsterStatDic(StatDic& monsterStatDic, const MonsterSpawnPackData& pack,
                                                     int stageLevel);
};

}  // namespace Tovalen

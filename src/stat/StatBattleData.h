// From stats to what a fight computes with.
#pragma once

#include "data/records/BattleRecords.h"

namespace Tovalen {

class PlayerEntity;
struct MonsterSpawnPackData;

// Sums of stats.
struct StatStatDicRecordSystem {
  // Temporary entries count in the running battle, not in the lasting strength.
  static StatData GetStatDicSumToNewStatData(const StatDic& statDic, bool isIncludeTemporary);
};

// From stats to battle data.
struct StatBattleDataSystem {
  static BattleData GetSetStatBattleData(const StatData& sum);

  static BattleData GetRealTimeBattleData(const StatDic& statDic);  // for the running battle

  // All that a player on the field fights with, anew (start/StatSources.cpp). The user's own fighter takes its stats from the saved game first.
  static void OnSetRealTimeUseSumStatDataAndSetPlayerBattleData(PlayerEntity& player);
  static void OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();  // the user's own fighter, once there is one

  // The user's lasting strength, without buffs: battle power and rewards for the time away go by it.
  static BattleData GetPlayerNormalBattleData();

  // The result keeps its current HP.
  static void OnMergeBattleDataToResultBattleData(const BattleData& a, const BattleData& b, BattleData& result);

  static float GetAttackDelay(float attackSpeed) { return 1 / attackSpeed; }
};

// Monsters have one entry of stats, made from the row of their spawn pack and the stage level.
struct StatMonsterDefaultToDicSystem {
  static void OnSetMainStagePackStatToMonsterStatDic(StatDic& monsterStatDic, const MonsterSpawnPackData& pack,
                                                     int stageLevel, bool isOfLadder);
};

}  // namespace Tovalen

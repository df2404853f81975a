// How monsters fill the field.
#pragma once

#include "data/enums/StageEnums.h"

namespace Tovalen {

class MonsterEntity;
struct MonsterSpawnPackData;

struct MonsterPositionSystem {
  static void OnSetRandPosition(MonsterEntity& entity);  // anywhere on the field
  static void OnSetPosition(MonsterEntity& entity, int spawnPoint);  // about one of the points of SettingSTO
  static void OnSetPosition(MonsterEntity& entity, float x, float y);
};

// An ordinary monster from the row of a pack, alive but not placed yet. None when its key has no body.
struct MonsterStageSpawnHumanSystem {
  static MonsterEntity* GetSpawnAndSetHumanMonster(const MonsterSpawnPackData& pack, int stageLevel, StageEnum stage,
                                                   int teamNumber, int killTargetNumber);
};

struct MonsterMainStageSpawnSystem {
  // So many of the pack, each row as likely, about a spawn point or (-1) anywhere.
  static void OnStartMonsterSpawn(int stageLevel, int killTargetNumber, std::string_view spawnKey, int makeCount,
                                  int spawnPoint);
};

struct MonsterMainBossSpawnSystem {
  static MonsterEntity* OnGetBossSpawn(const MonsterSpawnPackData& pack, int stageLevel);
};

}  // namespace Tovalen

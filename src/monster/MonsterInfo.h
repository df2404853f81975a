// What the tables say of monsters, and making one from it.
#pragma once

#include "data/tables/MonsterSTO.h"

namespace Tovalen {

class MonsterEntity;
struct BattleData;

// Missing rows are reported where the key must have one.
struct MonsterInfoSystem {
  static const MonsterInfo* GetMonsterInfo(std::string_view monsterKey);
  static const MonsterHumanInfo* GetMonsterHumanInfo(std::string_view monsterKey);
  static std::string GetMonsterProfileSprite(std::string_view monsterKey);
  static std::string GetMonsterName(std::string_view monsterKey);
  static std::string GetMonsterNameBySpawnPackFirst(std::string_view spawnKey);
};

struct MonsterSpawnPackInfoSystem {
  static const std::vector<MonsterSpawnPackData>& GetSpawnPackList(std::string_view spawnKey);  // empty when missing
  static const MonsterSpawnPackData* GetSpawnPackFirst(std::string_view spawnKey);
  static int GetSpawnMonsterCount(std::string_view spawnKey);
  static std::string GetSpawnPackFirstMonsterProfileSprite(std::string_view spawnKey);
};

struct MonsterBattleDataSystem {
  // From the row of its pack and the level of the stage. Monsters rest three times as long as players between attacks.
  static void OnSetMonsterStatDicAndBattleDataBySpawnPack(MonsterEntity& entity, const MonsterSpawnPackData& pack,
                                                          int stageLevel);
};

struct MonsterCreateSystem {
  static MonsterEntity* OnCreateMonsterHumanEntity(std::string_view monsterKey, MonsterHumanBoneEnum bone);
};

// The way to a new monster for all who let some come.
namespace GetMonsterEntity {

// With its looks, but no strength yet. None for a monster whose kind has no body.
MonsterEntity* Get(std::string_view monsterKey, bool isNeedAdd);
void OnStartAnimationOrBehavior(MonsterEntity& entity);  // its life begins

}  // namespace GetMonsterEntity

}  // namespace Tovalen

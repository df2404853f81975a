// What the tables say of monsters.
#pragma once

#include "data/tables/MonsterSTO.h"
#include "engine/LiveText.h"

namespace Tovalen {

// Missing rows are reported where the key must have one.
struct MonsterInfoSystem {
  static const MonsterInfo* GetMonsterInfo(std::string_view monsterKey);
  static const MonsterHumanInfo* GetMonsterHumanInfo(std::string_view monsterKey);
  static std::string GetMonsterProfileSprite(std::string_view monsterKey);
  static LiveText GetMonsterName(std::string_view monsterKey);
  static LiveText GetMonsterNameBySpawnPackFirst(std::string_view spawnKey);
};

struct MonsterSpawnPackInfoSystem {
  static const std::vector<MonsterSpawnPackData>& GetSpawnPackList(std::string_view spawnKey);  // empty when missing
  static const MonsterSpawnPackData* GetSpawnPackFirst(std::string_view spawnKey);
  static int GetSpawnMonsterCount(std::string_view spawnKey);
  static std::string GetSpawnPackFirstMonsterProfileSprite(std::string_view spawnKey);
};

}  // namespace Tovalen

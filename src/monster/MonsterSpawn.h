// How monsters come onto the field.
#pragma once

#include "data/tables/MonsterSTO.h"
#include "engine/Vec.h"
#include "stage/StageMode.h"

namespace Tovalen {

class MonsterEntity;

// Anywhere within reach of a point.
struct SpawnPlace {
  Vec2 Middle;
  Vec2 Reach;

  static SpawnPlace Anywhere() { return {{}, PlayedMode().CrowdReach}; }
  static SpawnPlace About(int spawnPoint);  // one of SettingSTO
};

// A monster as it is to come. What isn't said is as usual:
//
//   MonsterSpawnSystem::OnSpawn({.Row = row, .StageLevel = 12, .Place = {{3, 0}}, .IsBoss = true});
struct MonsterSpawn {
  const MonsterSpawnPackData& Row;
  int StageLevel = 1;
  SpawnPlace Place = SpawnPlace::Anywhere();
  int TeamNumber = 2;
  int KillTargetNumber = 0;  // the wave that it belongs to, 0: none
  bool IsBoss = false;
  MonsterTargetKindEnum Target = Row.Target_Type;
  double FullHp = 0;  // 0: what the row and the level say
  bool IsWeakened = false;  // by what the player's stats take from monsters
  bool HasHpBar = !IsBoss;  // the battle bar shows that of bosses
  StageDropsEnum Drops = PlayedMode().Drops;
  std::string_view Effect = "Effect_Monster_Spawn";
};

// Builds a monster from its description.
struct MonsterSpawnSystem {
  static MonsterEntity* OnSpawn(const MonsterSpawn& spawn);  // none, and reported, when its key has no body
};

// Refills the main world.
struct MonsterMainStageSpawnSystem {
  // So many of the pack, each row as likely, about a spawn point or (-1) anywhere.
  static void OnStartMonsterSpawn(int stageLevel, int killTargetNumber, std::string_view spawnKey, int makeCount,
                                  int spawnPoint);
};

}  // namespace Tovalen

// The health of monsters, and their end.
#pragma once

#include "data/enums/StageEnums.h"

namespace Tovalen {

class MonsterEntity;
struct BattleData;

struct MonsterHpSystem {
  static void OnSetFullHp(BattleData& battleData);
};

struct MonsterDieSystem {
  static bool IsMonsterDie(const MonsterEntity& entity);

  // A kill: what it pays, whom it tells. A boss tells of the victory first, while it is still in the world's list.
  static void OnDieProcess(MonsterEntity& entity, StageEnum stage);
};

// Takes monsters off the field without a death.
struct MonsterClearSystem {
  static void OnMonsterEntityAllClear();
};

}  // namespace Tovalen

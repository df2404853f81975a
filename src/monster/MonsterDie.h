// The health of monsters, and their end.
#pragma once

namespace Tovalen {

class MonsterEntity;
struct Hit;

struct MonsterHpSystem {
  static void OnHit(MonsterEntity& entity, const Hit& hit);  // lost health, or at the end its death
};

struct MonsterDieSystem {
  static bool IsMonsterDie(const MonsterEntity& entity);

  // A kill: what it pays, whom it tells. A boss tells of the victory first, while it is still in the world's list.
  static void OnDieProcess(MonsterEntity& entity);
};

// Takes monsters off the field without a death.
struct MonsterClearSystem {
  static void OnMonsterEntityAllClear();
};

}  // namespace Tovalen

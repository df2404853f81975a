// What fighters do to each other, whatever they are.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

struct WorldObjectDamageToAreaSystem;
struct WorldObjectDamageToObjectEntitySystem;
struct WorldObjectEnemyCheckSystem;
struct WorldObjectFindEnemyInAreaSystem;
struct WorldObjectFindEnemyNearSystem;
struct WorldObjectFindEnemyRandomSystem;
struct WorldObjectKillTargetNumberSystem;
struct WorldObjectTeamSystem;

class WorldObjectManager : public Singleton<WorldObjectManager> {
 public:
  WorldObjectManager();
  ~WorldObjectManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<WorldObjectEnemyCheckSystem> EnemyCheckSys;
  std::unique_ptr<WorldObjectDamageToObjectEntitySystem> DamageToObjectEntitySys;
  std::unique_ptr<WorldObjectTeamSystem> TeamSys;
  std::unique_ptr<WorldObjectFindEnemyNearSystem> FindEnemyNearSys;
  std::unique_ptr<WorldObjectDamageToAreaSystem> DamageToAreaSys;
  std::unique_ptr<WorldObjectKillTargetNumberSystem> KillTargetNumberSys;  // how many of a wave are left
  std::unique_ptr<WorldObjectFindEnemyInAreaSystem> FindEnemyInAreaSys;
  std::unique_ptr<WorldObjectFindEnemyRandomSystem> FindEnemyRandomSys;
};

}  // namespace Tovalen

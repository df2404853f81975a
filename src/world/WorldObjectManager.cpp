#include "world/WorldObjectManager.h"

#include "world/WorldObjectDamage.h"
#include "world/WorldObjectSearch.h"

namespace Tovalen {

WorldObjectManager::WorldObjectManager() = default;
WorldObjectManager::~WorldObjectManager() = default;

void WorldObjectManager::OnInit() {
  EnemyCheckSys = std::make_unique<WorldObjectEnemyCheckSystem>();
  DamageToObjectEntitySys = std::make_unique<WorldObjectDamageToObjectEntitySystem>();
  TeamSys = std::make_unique<WorldObjectTeamSystem>();
  FindEnemyNearSys = std::make_unique<WorldObjectFindEnemyNearSystem>();
  DamageToAreaSys = std::make_unique<WorldObjectDamageToAreaSystem>();
  KillTargetNumberSys = std::make_unique<WorldObjectKillTargetNumberSystem>();
  FindEnemyInAreaSys = std::make_unique<WorldObjectFindEnemyInAreaSystem>();
  FindEnemyRandomSys = std::make_unique<WorldObjectFindEnemyRandomSystem>();
  IsDone = true;
}

}  // namespace Tovalen

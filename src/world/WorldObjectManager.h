// What fighters do to each other, whatever they are.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

// Systems without state are called by name:
//   world/WorldObjectDamage.h
//     WorldObjectDamageToAreaSystem
//     WorldObjectDamageToObjectEntitySystem
//   world/WorldObjectSearch.h
//     WorldObjectEnemyCheckSystem
//     WorldObjectFindEnemyInAreaSystem
//     WorldObjectFindEnemyNearSystem
//     WorldObjectFindEnemyRandomSystem
//     WorldObjectKillTargetNumberSystem: how many of a wave are left
class WorldObjectManager : public Singleton<WorldObjectManager> {
 public:
  void OnInit();
  bool IsDone = false;
};

}  // namespace Tovalen

#include "world/WorldManager.h"

#include "world/WorldLists.h"

namespace Tovalen {

WorldManager::WorldManager() = default;
WorldManager::~WorldManager() = default;

void WorldManager::OnInit() {
  ObjectListSys = std::make_unique<WorldObjectListSystem>();
  EffectListSys = std::make_unique<WorldEffectListSystem>();
  BulletListSys = std::make_unique<WorldBulletListSystem>();
  IsDone = true;
}

}  // namespace Tovalen

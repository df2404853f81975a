#include "world/WorldManager.h"

#include "world/CameraSystem.h"

namespace Tovalen {

WorldManager::WorldManager() = default;
WorldManager::~WorldManager() = default;

void WorldManager::OnInit() {
  CameraSys = std::make_unique<CameraSystem>();
}

}  // namespace Tovalen

#include "world/EffectManager.h"

#include "world/EffectPlay.h"

namespace Tovalen {

EffectManager::EffectManager() = default;
EffectManager::~EffectManager() = default;

void EffectManager::OnInit() {
  TargetPositionPlaySys = std::make_unique<EffectTargetPositionPlaySystem>();
  AttachPlaySys = std::make_unique<EffectAttachPlaySystem>();
  ObjectOnlyOnePlaySys = std::make_unique<EffectObjectOnlyOnePlaySystem>();
  PlayerSpawnEffectPlaySys = std::make_unique<EffectPlayerSpawnEffectPlaySystem>();
  FollowPlaySys = std::make_unique<EffectFollowPlaySystem>();
  InfoSys = std::make_unique<EffectInfoSystem>();
  IsDone = true;
}

}  // namespace Tovalen

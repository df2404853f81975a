// Short effects on the field, by their key in EffectSTO.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

// Systems without state are called by name:
//   world/EffectPlay.h
//     EffectAttachPlaySystem: on an object
//     EffectFollowPlaySystem: wherever a fighter goes
//     EffectInfoSystem
//     EffectObjectOnlyOnePlaySystem: on a fighter, which keeps it
//     EffectPlayerSpawnEffectPlaySystem: with a player that comes
//     EffectTargetPositionPlaySystem: at a place
class EffectManager : public Singleton<EffectManager> {
 public:
  void OnInit();
  bool IsDone = false;
};

}  // namespace Tovalen

// Short effects on the field, by their key in EffectSTO.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

struct EffectAttachPlaySystem;
struct EffectFollowPlaySystem;
struct EffectInfoSystem;
struct EffectObjectOnlyOnePlaySystem;
struct EffectPlayerSpawnEffectPlaySystem;
struct EffectTargetPositionPlaySystem;

class EffectManager : public Singleton<EffectManager> {
 public:
  EffectManager();
  ~EffectManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<EffectTargetPositionPlaySystem> TargetPositionPlaySys;  // at a place
  std::unique_ptr<EffectAttachPlaySystem> AttachPlaySys;  // on an object
  std::unique_ptr<EffectObjectOnlyOnePlaySystem> ObjectOnlyOnePlaySys;  // on a fighter, which keeps it
  std::unique_ptr<EffectPlayerSpawnEffectPlaySystem> PlayerSpawnEffectPlaySys;  // with a player that comes or goes
  std::unique_ptr<EffectFollowPlaySystem> FollowPlaySys;  // wherever a fighter goes
  std::unique_ptr<EffectInfoSystem> InfoSys;
};

}  // namespace Tovalen

// The one place that knows what lives on the field.
#pragma once

#include "engine/scene/Singleton.h"
#include "world/EffectEntity.h"

namespace Tovalen {

class CameraSystem;
class Fallen;
class ObjectEntity;
class PlayerEntity;

// Its lists keep the order in which things came. They change with every death: whoever hurts or releases while going
// through one goes through a copy, made of Refs.
class WorldManager : public Singleton<WorldManager> {
 public:
  WorldManager();
  ~WorldManager() override;

  void OnInit();

  PlayerEntity* PlayerEnt = nullptr;  // the player's own fighter; none until its first spawn, then kept
  std::vector<ObjectEntity*> ObjectEntList;  // every fighter, dead ones too until they are released
  std::vector<Ref<Object>> ActiveBulletList;  // bullets in flight
  std::vector<EffectEntity> EffectList;  // effects being played
  std::vector<Ref<Fallen>> FallenList;  // pictures of the beaten, the oldest first

  std::unique_ptr<CameraSystem> CameraSys;  // what of the field is seen
};

}  // namespace Tovalen

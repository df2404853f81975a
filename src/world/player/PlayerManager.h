// Players on the field: how they come, fight, grow and die.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class PlayerLevelSystem;

class PlayerManager : public Singleton<PlayerManager> {
 public:
  PlayerManager();
  ~PlayerManager() override;

  void OnInit();

  std::unique_ptr<PlayerLevelSystem> PlayerLevelSys;
};

}  // namespace Tovalen

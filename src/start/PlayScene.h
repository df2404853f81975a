// The scene in which the game is played.
#pragma once

#include "engine/scene/Component.h"
#include "start/Boot.h"

namespace Tovalen {

// Brings each feature into play, then starts the main world. A feature adds its line in the .cpp.
class PlayScene : public Component {
 public:
  void OnStart() override { StartOrFail(Run()); }
  void OnFrame() override;  // counts touches

 private:
  Routine Run();
  void SetUIOpen();
};

}  // namespace Tovalen

// What plays one skill of one fighter. It sits on the fighter's object and lives as long.
#pragma once

#include "engine/Action.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class PlayerEntity;

class SkillBehaviorBase : public Component {
 public:
  void OnInit(PlayerEntity& player) { playerEnt = &player; }

  bool IsPlaying = false;

  void OnReplaceStopEvent(const Action& action) { StopEvent = action; }
  void OnStartStopEventAndClear() { std::exchange(StopEvent, {})(); }

  void OnDestroy() override {
    playHandle.Stop();
    animationHandle.Stop();
  }

 protected:
  PlayerEntity* playerEnt = nullptr;
  Action StopEvent;
  Routine playHandle;
  Routine animationHandle;
};

}  // namespace Tovalen

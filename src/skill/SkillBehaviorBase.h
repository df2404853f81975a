#pragma once

#include "engine/Action.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class PlayerEntity;

// What plays one skill of one fighter. It sits on the fighter's object and lives as long.
class SkillBehaviorBase : public Component {
 public:
  void OnInit(PlayerEntity& player) { playerEnt = &player; }

  bool IsPlaying = false;

  void OnAddStopEvent(const Action& action) { StopEvent.Add(action); }
  void OnReplaceStopEvent(const Action& action) { StopEvent.Replace(action); }
  void OnStartStopEventAndClear() { std::exchange(StopEvent, {}).Run(); }
  void OnReplaceCancelEvent(const Action& action) { CancelEvent.Replace(action); }
  void OnStartCancelEventAndClear() { std::exchange(CancelEvent, {}).Run(); }

  void OnDestroy() override {
    playHandle.Stop();
    animationHandle.Stop();
  }

 protected:
  PlayerEntity* playerEnt = nullptr;
  Event StopEvent;
  Event CancelEvent;
  Routine playHandle;
  Routine animationHandle;
};

}  // namespace Tovalen

// The time that a battle has.
#pragma once

#include "engine/Action.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// Counts down from the moment at which the battle starts, then tells that the time is out. The seconds lie in
// StageContainer.
class StageNewBattleTimerSystem {
 public:
  void OnSetTimerAndOverAction(float battleTime, const Action& playAction);
  void SetTimerMaxSeconds(float battleTime);
  void SetTimerRemainSeconds(float setTime);
  void OnStartTimerCountDown();  // stop the old one first
  void OnSTopTimerCountDown();

 private:
  Routine CountDown();

  Routine countDownHandle;
};

}  // namespace Tovalen

// Presses a button again and again while a finger stays on it. One at a time.
#pragma once

#include "engine/loop/Routine.h"
#include "engine/scene/Ref.h"

namespace Tovalen {

class Button;
class ScrollView;

class UpdateButtonRepeatSystem {
 public:
  void OnStartRepeat(Button& button);
  void OnStopRepeat();
  void OnStopRepeat(const Button& button);  // only if it is this one

 private:
  Routine Repeat();

  Ref<Button> currentRepeatButton;
  Ref<ScrollView> list;  // in which it lies; it stands still meanwhile
  Routine repeatHandle;
};

}  // namespace Tovalen

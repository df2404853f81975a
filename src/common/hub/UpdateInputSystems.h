// What happens while the player holds a button or the back key.
#pragma once

#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class Button;
class ScrollView;

// Presses a button again and again while a finger stays on it. One at a time.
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

// The back key closes what lies on top, one thing a frame; when nothing is open, it asks whether to leave the game.
class UpdateAndroidBackKeyCheckSystem : public Component {
 public:
  void OnFrame() override;
  void OnCheckExit();
};

}  // namespace Tovalen

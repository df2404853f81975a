#include "core/system/UpdateInputSystems.h"

#include "engine/ui/ScreenInput.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

void UpdateButtonRepeatSystem::OnStartRepeat(Button& button) {
  repeatHandle.Stop();
  currentRepeatButton = button;
  repeatHandle = Repeat();
}

Routine UpdateButtonRepeatSystem::Repeat() {
  for (int frame = 0; frame < 10; ++frame) co_await NextFrame{};
  while (currentRepeatButton && currentRepeatButton->CanBePressed()) {
    currentRepeatButton->Click.Run();
    co_await NextFrame{};
  }
  OnStopRepeat();
}

void UpdateButtonRepeatSystem::OnStopRepeat() {
  if (currentRepeatButton) {
    // It stood still while the button was held.
    if (ScrollView* list = currentRepeatButton->GetObject().GetInParents<ScrollView>()) list->Enabled = true;
  }
  currentRepeatButton = nullptr;
  repeatHandle.Stop();
}

void UpdateButtonRepeatSystem::OnStopRepeat(const Button& button) {
  if (currentRepeatButton.Get() == &button) OnStopRepeat();
}

void UpdateAndroidBackKeyCheckSystem::OnFrame() {
  if (!ScreenInput::Get().IsBackHeld()) return;
}

void UpdateAndroidBackKeyCheckSystem::OnCheckExit() {}

}  // namespace Tovalen

#include "common/hub/ButtonRepeat.h"

#include "engine/ui/ScreenInput.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

void UpdateButtonRepeatSystem::OnStartRepeat(Button& button) {
  OnStopRepeat();
  currentRepeatButton = button;
  list = button.GetObject().GetInParents<ScrollView>();
  if (list) list->Enabled = false;
  repeatHandle = Repeat();
}

Routine UpdateButtonRepeatSystem::Repeat() {
  for (int frame = 0; frame < 10; ++frame) co_await NextFrame{};
  while (currentRepeatButton && currentRepeatButton->CanBePressed()) {
    ScreenInput::Get().Press(*currentRepeatButton);
    co_await NextFrame{};
  }
  OnStopRepeat();
}

void UpdateButtonRepeatSystem::OnStopRepeat() {
  if (list) list->Enabled = true;
  list = nullptr;
  currentRepeatButton = nullptr;
  repeatHandle.Stop();
}

void UpdateButtonRepeatSystem::OnStopRepeat(const Button& button) {
  if (currentRepeatButton.Get() == &button) OnStopRepeat();
}

}  // namespace Tovalen

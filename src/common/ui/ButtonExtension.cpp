#include "common/ui/ButtonExtension.h"

#include "common/hub/UpdateInputSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

Routine Lock(Ref<Button> button, double seconds) {
  button->Enabled = false;
  co_await RealSeconds(seconds);
  if (button) button->Enabled = true;
}

class ButtonRepeatComponent : public Component {
 public:
  void OnPointerDown(Vec2) override { Repeat().OnStartRepeat(*GetObject().Get<Button>()); }
  void OnPointerUp(Vec2) override { Repeat().OnStopRepeat(*GetObject().Get<Button>()); }

 private:
  static UpdateButtonRepeatSystem& Repeat() { return *UpdateManager::GetInstance().ButtonRepeatSys; }
};

}  // namespace

void ButtonExtension::OnPlaySound(const Button& button) {
  const SoundManager& sound = SoundManager::GetInstance();
  if (!sound.IsDone || button.Sound == "none" || button.Click.IsEmpty()) return;  // popups are there before it is
  button.Sound.empty() ? sound.PlaySys->OnUIButtonSoundPlay() : sound.PlaySys->OnUIButtonSoundPlay(button.Sound);
}

void ButtonExtension::OnDelay(Button& button, double seconds) {
  Lock(button, seconds);
}

void ButtonExtension::OnAddDelayOnClickEvent(Button& button, double seconds) {
  button.Click.Add({&button, [&button, seconds] { Lock(button, seconds); }});
}

void ButtonExtension::OnAddButtonRepeat(Button& button) {
  button.GetObject().Add<ButtonRepeatComponent>();
}

}  // namespace Tovalen

#include "common/ui/ButtonExtension.h"

#include "common/hub/ButtonRepeat.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

Routine LockFor(Ref<Button> button, double seconds) {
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

class ButtonHoldComponent : public Component {
 public:
  explicit ButtonHoldComponent(Action held) : held(std::move(held)) {}

  void OnPointerDown(Vec2) override { wait = Wait(); }
  void OnPointerUp(Vec2) override { wait.Stop(); }
  void OnDrag(Vec2, Vec2) override { wait.Stop(); }
  void OnDisable() override { wait.Stop(); }

 private:
  Routine Wait() {
    constexpr double seconds = 0.4;
    co_await RealSeconds(seconds);
    ButtonExtension::OnPlaySound(*GetObject().Get<Button>());
    const Action now = held;
    ScreenInput::Get().LetGo(GetObject());
    now();
  }

  Action held;
  Routine wait;
};

}  // namespace

void ButtonExtension::OnPlaySound(const Button& button) {
  const SoundManager& sound = SoundManager::GetInstance();
  if (!sound.IsDone || button.Sound == "none" || button.Click.IsEmpty()) return;  // popups are there before it is
  button.Sound.empty() ? sound.PlaySys->OnUIButtonSoundPlay() : sound.PlaySys->OnUIButtonSoundPlay(button.Sound);
}

void ButtonExtension::OnDelay(Button& button, double seconds) {
  LockFor(button, seconds);
}

void ButtonExtension::OnAddDelayOnClickEvent(Button& button, double seconds) {
  button.Click.Add(&button, [&button, seconds] { LockFor(button, seconds); });
}

void ButtonExtension::OnAddButtonRepeat(Button& button) {
  button.GetObject().Add<ButtonRepeatComponent>();
}

void ButtonExtension::OnAddHold(Button& button, const Action& held) {
  button.GetObject().Add<ButtonHoldComponent>(held);
}

}  // namespace Tovalen

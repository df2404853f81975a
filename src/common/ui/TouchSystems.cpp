#include "common/ui/TouchSystems.h"

#include "common/GetDataRealTime.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/ScreenInput.h"

namespace Tovalen {

namespace {
constexpr float stickReach = 110;  // pixels that the knob moves; the fighter runs at full speed there
}

void UIScreenTouchEffectSystem::OnFrame() {
  for (Sparks& sparks : playing) sparks.Shown.Step(static_cast<float>(Time.RealDelta));
  std::erase_if(playing, [](const Sparks& sparks) { return !sparks.Shown.IsPlaying(); });

  const std::vector<Vec2>& begun = ScreenInput::Get().BegunTouches();
  if (!isActive || begun.empty() || GetDataRealTime.IsPowerSaveMode || !GetDataRealTime.IsShowEffect) return;
  playing.push_back({Effect("Effect_Screen_Touch"), begun.front()});
  playing.back().Shown.Play();
}

void UIScreenTouchEffectSystem::Draw(Painter& painter, const Rect&) {
  for (const Sparks& sparks : playing) sparks.Shown.Draw(painter, sparks.At);
}

void JoystickSystem::OnDisable() {
  FieldUI::OnDisable();
  isTap = false;
  OnPointerUp({});
}

void JoystickSystem::OnPointerDown(Vec2 at) {
  Object& stick = ObjectOf(GetObjectEnum::Get_Stick);
  stick.SetActive(true);
  isTap = true;
  center = at;
  UIRect::Of(stick)->Offset = at - UIRect::Of(stick)->Size() / 2;
  PointTo(at);
}

void JoystickSystem::OnDrag(Vec2, Vec2 to) {
  isTap = false;
  PointTo(to);
}

void JoystickSystem::OnPointerUp(Vec2 at) {
  direction = {};
  ObjectOf(GetObjectEnum::Get_Stick).SetActive(false);
  if (std::exchange(isTap, false) && OnTap) OnTap(at);
}

void JoystickSystem::PointTo(Vec2 finger) {
  Vec2 pushed = (finger - center) / stickReach;
  if (pushed.Length() > 1) pushed = pushed / pushed.Length();
  UIRect::Of(ObjectOf(GetObjectEnum::Get_Knob))->Offset = pushed * stickReach;
  direction = {pushed.X, -pushed.Y};
}

}  // namespace Tovalen

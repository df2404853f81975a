#include "engine/ui/ScreenInput.h"

#include "engine/loop/FrameTime.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

constexpr float DragStart = 24;  // pixels; a finger is never quite still
constexpr float WheelStep = 150;  // pixels a line
constexpr double FlingPause = 0.08;  // seconds; a finger that rested so long throws nothing
constexpr double ShortestMove = 1 / 120.0;
constexpr double DoubleTapSeconds = 0.25;

template <class... Parameters>
void Tell(const Ref<Object>& target, void (Component::*callback)(Parameters...),
          std::type_identity_t<Parameters>... given) {
  for (size_t i = 0; target && i < target->Components().size(); ++i) {
    target->Components()[i]->Tell(callback, given...);
  }
}

// A box or picture in a button stands for the button.
Object& Handler(Object& hit) {
  for (Object* at = &hit; at; at = at->Parent()) {
    if (at->Get<Button>() || at->Get<Slider>() || at->Get<InputField>()) return *at;
  }
  return hit;
}

ScrollView* FindScroll(Object* from, Vec2 drag) {
  for (Object* at = from; at; at = at->Parent()) {
    ScrollView* scroll = at->Get<ScrollView>();
    if (scroll && scroll->CanMove(drag)) return scroll;
    const UIRect* rect = UIRect::Of(*at);
    if (rect && rect->KeepsDrag) return nullptr;
  }
  return nullptr;
}

bool IsCross(const Object* pressed) {
  const Button* button = pressed ? pressed->Get<Button>() : nullptr;
  return button && button->IsCross;
}

}  // namespace

ScreenInput& ScreenInput::Get() {
  static ScreenInput input;
  return input;
}

// A finger that misses something small by a little is still meant for it, unless it hits another thing to press.
Object* ScreenInput::Find(Vec2 at) {
  NearMiss near;
  const std::vector<Canvas*> shown = Canvas::Shown();
  for (auto canvas = shown.rbegin(); canvas != shown.rend(); ++canvas) {
    UIRect& root = (*canvas)->Place();
    root.Frame();  // sees to its layout
    const UIRect* hit = root.Hit(at, {}, &near);
    if (!hit) continue;
    Object& handler = Handler(hit->GetObject());
    const bool isToPress = UIRect::Of(handler)->Reach > 0;
    return near.Missed && !isToPress ? &near.Missed->GetObject() : &handler;
  }
  return near.Missed ? &near.Missed->GetObject() : nullptr;
}

ScreenInput::Finger* ScreenInput::FindFinger(int id) {
  const auto found = std::find_if(fingers.begin(), fingers.end(), [&](const Finger& at) { return at.Id == id; });
  return found == fingers.end() ? nullptr : &*found;
}

bool ScreenInput::IsHasty(Vec2 at, const Object* target) const {
  const bool isDouble = Time.Real - last.Time < DoubleTapSeconds && Distance(last.At, at) < DragStart;
  return isDouble && last.Target.Get() != target && !(IsCross(last.Target.Get()) && IsCross(target));
}

void ScreenInput::PointerDown(Vec2 at, int id) {
  PointerUp(at, id);  // its end was lost
  begun.push_back(at);
  Object* target = Find(at);
  const Button* button = target ? target->Get<Button>() : nullptr;
  const bool isHasty = IsHasty(at, target), isInVain = isHasty || (button && !button->CanBePressed());
  // Who writes goes on writing after a press that does nothing.
  InputField* focused = isInVain ? nullptr : InputField::Focused();
  if (focused && &focused->GetObject() != target) focused->Leave();
  if (target) {
    if (ScrollView* scroll = target->GetInParents<ScrollView>()) scroll->StopMovement();
  }
  fingers.push_back({.Id = id, .Start = at, .At = at, .Target = target, .IsHasty = isHasty});
  Tell(target, &Component::OnPointerDown, at);
}

void ScreenInput::PointerMove(Vec2 at, int id) {
  Finger* finger = FindFinger(id);
  if (!finger || finger->At == at) return;
  const Vec2 from = std::exchange(finger->At, at);
  const double seconds = std::max(ShortestMove, Time.Real - std::exchange(finger->MovedAt, Time.Real));
  finger->Speed = (at - from) / static_cast<float>(seconds);
  finger->IsDragging = finger->IsDragging || Distance(finger->Start, at) > DragStart;
  if (!finger->IsDragging) return;
  if (!finger->IsScrolling && finger->Target) {
    finger->Scroll = FindScroll(finger->Target.Get(), at - finger->Start);
    finger->IsScrolling = bool(finger->Scroll);
    // The view takes the finger over: what was pressed is let go without a click.
    if (finger->IsScrolling) {
      const Ref<Object> target = std::exchange(finger->Target, nullptr);
      Tell(target, &Component::OnPointerUp, at);
      finger = FindFinger(id);
    }
  }
  if (!finger) return;
  if (finger->Scroll) finger->Scroll->DragBy(at - from);
  const Ref<Object> target = finger->Target;
  Tell(target, &Component::OnDrag, from, at);
}

void ScreenInput::PointerUp(Vec2 at, int id) {
  const Finger* found = FindFinger(id);
  if (!found) return;
  const Finger finger = *found;
  fingers.erase(fingers.begin() + (found - fingers.data()));
  if (finger.Scroll && Time.Real - finger.MovedAt < FlingPause) finger.Scroll->Release(finger.Speed);
  if (!finger.Target) return;
  const Button* button = finger.Target->Get<Button>();
  const bool isClick = button && button->CanBePressed() && Find(at) == finger.Target.Get();
  Tell(finger.Target, &Component::OnPointerUp, at);
  if (finger.IsDragging) Tell(finger.Target, &Component::OnEndDrag);
  if (!isClick || finger.IsHasty || !finger.Target) return;
  last = {finger.Target, at, Time.Real};
  Press(*button);
}

void ScreenInput::Press(const Button& button) {
  if (BeforePress) BeforePress(button);
  button.Click.Run();  // which may destroy the button
  AfterPress();
}

void ScreenInput::LetGo(const Object& held) {
  const auto finger = std::ranges::find(fingers, &held, [](const Finger& at) { return at.Target.Get(); });
  if (finger == fingers.end()) return;
  const Vec2 at = finger->At;
  const Ref<Object> target = std::exchange(finger->Target, nullptr);
  Tell(target, &Component::OnPointerUp, at);
}

void ScreenInput::Wheel(Vec2 at, float lines) {
  const Vec2 down{0, lines * WheelStep}, across{lines * WheelStep, 0};
  Object* under = Find(at);
  if (ScrollView* scroll = FindScroll(under, down)) return scroll->DragBy(down);
  if (ScrollView* scroll = FindScroll(under, across)) scroll->DragBy(across);
}

void ScreenInput::TypeText(std::string_view typed) {
  draft.clear();  // this is what became of it
  if (InputField* focused = InputField::Focused()) focused->Type(typed);
}

void ScreenInput::EraseTyped() {
  if (InputField* focused = InputField::Focused()) focused->Erase();
}

void ScreenInput::SubmitTyped() {
  if (InputField* focused = InputField::Focused()) focused->Submit();
}

void ScreenInput::Clear() {
  for (const Finger& finger : std::exchange(fingers, {})) {
    Tell(finger.Target, &Component::OnPointerUp, finger.At);
  }
  begun.clear();
  last = {};
  isBackHeld = false;
}

}  // namespace Tovalen

// Brings fingers, wheel, keys and typed text to the widgets, from a window or from a script.
#pragma once

#include "engine/Action.h"
#include "engine/scene/Ref.h"
#include "engine/ui/UIRect.h"

namespace Tovalen {

class Button;
class ScrollView;

class ScreenInput {
 public:
  static ScreenInput& Get();

  // --- From the source, in canvas pixels ---
  void PointerDown(Vec2 at, int finger = 0);
  void PointerMove(Vec2 at, int finger = 0);
  void PointerUp(Vec2 at, int finger = 0);
  void Wheel(Vec2 at, float lines);  // positive: away from the player, which shows what is above
  void TypeText(std::string_view typed);
  void SetDraft(std::string_view text) { draft = text; }  // what an input method still puts together of several keys
  void EraseTyped();
  void SubmitTyped();
  void SetBackHeld(bool held) {
    wasBackPressed = wasBackPressed || (held && !isBackHeld);
    isBackHeld = held;
  }
  void TakeAim() { last = {}; }  // the next tap is meant for what lies there now, however soon it comes
  void TakeDoubleTap() { last.Target = nullptr; }  // by a press that a second one would undo: both taps are this press
  void EndFrame() { begun.clear(); }
  void Clear();  // forgets all fingers: the window lost them, or the game ends

  // --- For the game ---
  const std::string& Draft() const { return draft; }  // seen behind what is written
  std::string TakeDraft() {
    wasDraftTaken |= !draft.empty();
    return std::exchange(draft, {});
  }
  bool TakeDraftEnd() { return std::exchange(wasDraftTaken, false); }  // once after a draft was taken
  bool TakeBackPress() { return std::exchange(wasBackPressed, false); }  // once for each press of the back key
  const std::vector<Vec2>& BegunTouches() const { return begun; }  // fingers that came down in this frame

  void Press(const Button& button);  // clicks it
  void LetGo(const Object& held);  // as if its finger were gone: no click follows
  void (*BeforePress)(const Button& button) = nullptr;
  Action AfterPress;  // follows what any button did

  // The object that a finger at this point would reach; none: the world behind the screens.
  static Object* Find(Vec2 at);

 private:
  struct Finger {
    int Id = 0;
    Vec2 Start, At;
    Ref<Object> Target;
    Ref<ScrollView> Scroll;  // took the finger over
    bool IsDragging = false, IsScrolling = false;
    bool IsHasty = false;  // it clicks nothing
    double MovedAt = 0;
    Vec2 Speed;
  };
  Finger* FindFinger(int id);

  struct Click {
    Ref<Object> Target;
    Vec2 At;
    double Time = -1;
  };
  // The second tap of a double one was meant for what lay there at the first: not for what has come to light since. Only
  // who closes one window after the other means both.
  bool IsHasty(Vec2 at, const Object* target) const;

  Click last;
  std::vector<Finger> fingers;
  std::vector<Vec2> begun;
  std::string draft;
  bool isBackHeld = false, wasBackPressed = false, wasDraftTaken = false;
};

}  // namespace Tovalen

// What answers a finger all over the screen.
#pragma once

#include "common/ui/FieldUI.h"
#include "engine/draw/Effects.h"
#include "engine/ui/UIRect.h"

namespace Tovalen {

// Sparks where the player touches the screen, above all that is shown.
class UIScreenTouchEffectSystem : public Widget {
 public:
  void OnStart() override { isActive = true; }  // from the first frame on
  void OnStop() { isActive = false; }

  void OnFrame() override;
  void Draw(Painter& painter, const Rect& rect) override;

 private:
  struct Sparks {
    Effect Shown;
    Vec2 At;
  };

  bool isActive = false;
  std::vector<Sparks> playing;
};

// Steers the player's fighter. It appears under the finger, wherever that comes down on the field.
class JoystickSystem : public FieldUI {
 public:
  WIDGETS(GetObjectEnum, Get_Stick, Get_Knob)

  void OnJoystickOpen() { OnOpenUI(); }
  void OnJoystickClose() { OnCloseUI(); }

  std::function<void(Vec2 at)> OnTap;  // a finger that came and went without steering; on the canvas

  Vec2 Direction() const { return direction; }  // upwards positive, at most 1 long; 0 while it isn't touched

  void OnPointerDown(Vec2 at) override;
  void OnDrag(Vec2 from, Vec2 to) override;
  void OnPointerUp(Vec2 at) override;
  void OnDisable() override;  // lets go

 private:
  void PointTo(Vec2 finger);

  Vec2 center;
  Vec2 direction;
  bool isTap = false;
};

}  // namespace Tovalen

// What moves on a screen by itself: numbers that count up, goods that fly to their counter, time that runs out.
#pragma once

#include "engine/Action.h"
#include "engine/DateTime.h"
#include "engine/loop/Tween.h"
#include "engine/scene/Component.h"

namespace Tovalen {
class Text;
}

namespace Tovalen::Kit {

// Shows it whole for some seconds, then fades it and hides it. Shown again meanwhile, its time begins anew.
void ShowForAWhile(Object& shown, double wholeSeconds, double fadeSeconds, const Action& whenHidden = {});

// Shows what comes next: it rises from below.
void Rise(Object& shown);

// While it is on, a light runs over the button now and then: what it costs can be paid.
void SetGleam(Object& button, bool isOn);

// Shows the number on its way from one to the other, written short: "12.3K".
Tween CountUp(Text& text, double from, double to, double seconds = 0.6);

// A counter that something has just reached.
void Swell(Object& counter);

// Pictures hop out of a place on the canvas and fly to the counter, which swells with each.
void FlyToCounter(std::string_view picture, Vec2 from, Object& counter, int count = 8);

// Keeps a text at the time that is left, "23:59:59", by the server's clock.
class Countdown final : public Component {
 public:
  static Countdown& Of(Text& text);

  void Start(DateTime end);
  void Stop() { isRunning = false; }

  void OnFrame() override;

 private:
  int64_t ShowLeft();  // in seconds

  DateTime end;
  bool isRunning = false;
  int64_t shown = -1;  // seconds
};

}  // namespace Tovalen::Kit

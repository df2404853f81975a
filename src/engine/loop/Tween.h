// Values that move by themselves: places, sizes, opacity, numbers.
//
//   Tween::Scale(window, 1.05f, 0.1).Then(Tween::Scale(window, 1, 0.1)).OnComplete({this, &Screen::OnOpened});
//   co_await Tween::Move(coin, hero.Position(), 0.25).SetEase(Ease::InQuint);
#pragma once

#include "engine/Action.h"
#include "engine/Vec.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

enum class Ease : uint8_t {
  OutQuad,  // the default
  Linear,
  InQuad,
  InOutQuad,
  OutCubic,
  InQuint,
  InOutSine,
  OutBack,
  OutBounce,
};

enum class LoopKind : uint8_t { Again, ThereAndBack };

struct TweenState;

// The handle of a tween, which starts in the frame in which it was made. Dropping it changes nothing. Its ease,
// delay and the like are set in the line that makes it. Screen objects move on real time, all others on game time.
class Tween {
 public:
  Tween() = default;

  static Tween Scale(Object& target, float to, double seconds);  // uniform
  static Tween Move(Object& target, Vec3 toWorld, double seconds);
  static Tween MoveAtSpeed(Object& target, Vec3 toWorld, double unitsPerSecond);  // linear, its time is reckoned now
  static Tween Turn(Object& target, float byDegrees, double seconds);  // the whole way, also above 360
  static Tween Jump(Object& target, Vec3 toWorld, float height, double seconds);
  // To and fro about its place, ever less; `vibrato` swings a second, each up to `randomness` degrees off the line.
  static Tween Shake(Object& target, double seconds, float strength, int vibrato, float randomness);
  // Swells by `scale` and swings back; with elasticity 1 it shrinks as much as it swelled, with 0 not at all.
  static Tween Punch(Object& target, Vec3 scale, double seconds, int vibrato, float elasticity);
  static Tween Alpha(Object& target, float to, double seconds);  // the opacity of a screen object and all in it
  static Tween Offset(Object& target, Vec2 to, double seconds);  // how far a screen object stands from its place
  // Hands `step` each value while the owner is there.
  static Tween Value(Object& owner, double from, double to, double seconds, std::function<void(double)> step);
  static Tween Pause(double seconds);

  Tween& SetEase(Ease ease);
  Tween& SetDelay(double seconds);
  Tween& SetLoops(int count, LoopKind kind = LoopKind::Again);  // -1: without end
  Tween& OnRealTime(bool real = true);
  Tween& OnComplete(const Action& action);  // not after a kill
  // Both as one tween, one after the other or at once. What is set from here on is meant for the whole; an endless one
  // runs once as a part.
  Tween& Then(const Tween& next);
  Tween& With(const Tween& beside);

  bool IsRunning() const;
  void Kill();  // stops at once, values stay

  static void KillAll(const Object& target);

  // Moves all tweens on; once a frame, after the routines.
  static void StepAll();
  static void Clear();
  static size_t Count();

  // Waits for its end, also by a kill.
  struct EndWait {
    std::shared_ptr<TweenState> Awaited;
    bool await_ready() const;
    void await_suspend(Routine::Frame frame) const;
    void await_resume() const {}
  };
  EndWait operator co_await() const { return {state}; }

 private:
  explicit Tween(std::shared_ptr<TweenState> state) : state(std::move(state)) {}
  Tween& Join(const Tween& other, bool isAfter);

  std::shared_ptr<TweenState> state;
};

}  // namespace Tovalen

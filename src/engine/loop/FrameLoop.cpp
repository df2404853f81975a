#include "engine/loop/FrameLoop.h"

#include "engine/loop/FrameTime.h"
#include "engine/loop/Routine.h"
#include "engine/loop/Tween.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Scenes.h"

namespace Tovalen {

namespace {
constexpr double LongestStepTime = 1.0 / 3;  // after a long frame the world doesn't catch up
}

FrameLoop& FrameLoop::Get() {
  static FrameLoop loop;
  return loop;
}

void FrameLoop::RunFrame(double seconds) {
  Time.Advance(seconds);
  FrameBegins.Run();

  Scenes& scenes = Scenes::Get();
  stepTime = std::min(stepTime + Time.Delta, LongestStepTime);
  for (; stepTime >= FrameTime::StepSeconds - 1e-9; stepTime -= FrameTime::StepSeconds) {
    scenes.Step(static_cast<float>(FrameTime::StepSeconds));
    Physics::Get().Step();
  }
  Time.StepShare = stepTime / FrameTime::StepSeconds;
  scenes.Frame();
  Scheduler::Get().Step();
  Tween::StepAll();
  scenes.EndFrame();
  if (failure) throw std::runtime_error(*std::exchange(failure, std::nullopt));
}

void FrameLoop::Clear() {
  Scheduler::Get().Clear();
  Tween::Clear();
  Scenes::Get().Clear();
  Time = {};
  *this = {};
}

}  // namespace Tovalen

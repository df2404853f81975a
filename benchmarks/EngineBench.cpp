// What the engine costs a frame; the phone has 33 ms for all of it.
#include <benchmark/benchmark.h>

#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Routine.h"
#include "engine/loop/Tween.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Scenes.h"

namespace Tovalen {
namespace {

Routine Monitor(double pause) {
  while (true) co_await Seconds(pause);
}

struct Walker : Component {
  void OnStep(float seconds) override {
    const Vec2 at = GetObject().Position().Flat();
    Direction = Distance(at, {}) > 8 ? at * -0.1f : Direction;
    GetObject().Get<Body>()->MovePosition(at + Direction * seconds);
  }
  Vec2 Direction{1, 0.5f};
};

void AddWalkers(int count) {
  Object& scene = Scenes::Get().Current();
  for (int i = 0; i < count; ++i) {
    Object& object = scene.AddChild("Monster");
    object.SetPosition({static_cast<float>(i % 10) - 5, static_cast<float>(i / 10) - 5});
    object.Add<Collider>(Vec2{0.6f, 1});
    object.Add<Body>();
    object.Add<Walker>();
  }
  for (int side = 0; side < 4; ++side) {
    Object& wall = scene.AddChild("Wall");
    wall.Tag = "Wall";
    wall.SetPosition(side < 2 ? Vec2{side ? 10.f : -10.f, 0} : Vec2{0, side == 2 ? 10.f : -10.f});
    wall.Add<Collider>(side < 2 ? Vec2{1, 20} : Vec2{20, 1}, ColliderShape::Box);
  }
}

void AddTweens(int count) {
  for (int i = 0; i < count; ++i) {
    Tween::Move(Scenes::Get().Current().AddChild("Coin"), {3, 4}, 1 + i * 0.001).SetLoops(-1, LoopKind::ThereAndBack);
  }
}

void BusyFrame(benchmark::State& state) {
  for (int64_t i = 0; i < state.range(0); ++i) Monitor(0.3 + static_cast<double>(i) * 1e-5);
  AddTweens(static_cast<int>(state.range(1)));
  AddWalkers(static_cast<int>(state.range(2)));
  for (auto _ : state) FrameLoop::Get().RunFrame(FrameTime::FrameSeconds);
  FrameLoop::Get().Clear();
}
BENCHMARK(BusyFrame)
    ->ArgNames({"routines", "tweens", "bodies"})
    ->Args({10000, 1000, 100})
    ->Args({10000, 0, 0})
    ->Args({0, 1000, 0})
    ->Args({0, 0, 100})
    ->Unit(benchmark::kMicrosecond);

void PhysicsStep(benchmark::State& state) {
  AddWalkers(100);
  for (auto _ : state) {
    Scenes::Get().Step(static_cast<float>(FrameTime::StepSeconds));
    Physics::Get().Step();
  }
  FrameLoop::Get().Clear();
}
BENCHMARK(PhysicsStep)->Unit(benchmark::kMicrosecond);

void OverlapCircle(benchmark::State& state) {
  AddWalkers(71);
  std::vector<Collider*> found;
  for (auto _ : state) benchmark::DoNotOptimize(Physics::Get().OverlapCircle({}, 3, found));
  FrameLoop::Get().Clear();
}
BENCHMARK(OverlapCircle)->Unit(benchmark::kMicrosecond);

void EmptyHeadlessSecond(benchmark::State& state) {
  for (auto _ : state) {
    for (int i = 0; i < 30; ++i) FrameLoop::Get().RunFrame(FrameTime::FrameSeconds);
  }
  FrameLoop::Get().Clear();
}
BENCHMARK(EmptyHeadlessSecond)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Tovalen

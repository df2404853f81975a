#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/ScreenPlace.h"

namespace Tovalen {
namespace {

class TweenTest : public testing::Test {
 protected:
  TweenTest() { Time = {}; }
  ~TweenTest() override {
    Tween::Clear();
    Scheduler::Get().Clear();
    Scenes::Get().Clear();
    Time = {};
  }

  void Run(double seconds, double frame = 0.05) {
    for (double passed = 0; passed < seconds - 1e-6; passed += frame) {
      Time.Advance(frame);
      Scheduler::Get().Step();
      Tween::StepAll();
    }
  }

  Object& object = Scenes::Get().Current().AddChild("Object");
  std::string log;
};

TEST_F(TweenTest, EndsExactlyWhereItWasSent) {
  Object& turned = Scenes::Get().Current().AddChild("Turned");
  turned.LocalScale = {2, 2, 1};
  object.SetParent(&turned);
  for (const Ease ease : {Ease::OutQuad, Ease::Linear, Ease::InQuad, Ease::InOutQuad, Ease::OutCubic, Ease::InQuint,
                          Ease::InOutSine, Ease::OutBack, Ease::OutBounce}) {
    object.SetPosition({1, 1, 5});
    object.LocalTurn = 30;
    Tween::Move(object, {3, 4, 5}, 0.5).SetEase(ease);
    Tween::Turn(object, 720, 0.5).SetEase(ease);
    Run(0.25);
    EXPECT_NE(object.Position(), Vec3(3, 4, 5));
    Run(0.25);
    EXPECT_EQ(object.Position(), Vec3(3, 4, 5));
    EXPECT_EQ(object.LocalTurn, 750);
    EXPECT_EQ(Tween::Count(), 0u);
  }
}

TEST_F(TweenTest, TakesTheTimeThatTheWayNeedsAtItsSpeedAndJumpsInAnArc) {
  Tween::MoveAtSpeed(object, {3, 4}, 10);
  Run(0.25);
  EXPECT_NEAR(object.Position().X, 1.5, 1e-5);
  Run(0.25);
  EXPECT_EQ(object.Position(), Vec3(3, 4));
  Tween::Jump(object, {5, 4}, 2, 0.4);
  Run(0.2);
  EXPECT_NEAR(object.Position().Y, 6, 1e-5);
  Run(0.2);
  EXPECT_EQ(object.Position(), Vec3(5, 4));
}

TEST_F(TweenTest, ShakesAndPunchesLeaveThingsAsTheyWere) {
  object.LocalPosition = {7, 7};
  Tween::Shake(object, 0.5, 1, 20, 90);
  Tween::Punch(object, {0.2f, 0.2f}, 0.5, 10, 1);
  float farthest = 0, largest = 0;
  for (int i = 0; i < 50; ++i) {
    Run(0.01, 0.01);
    farthest = std::max(farthest, Distance(object.LocalPosition.Flat(), {7, 7}));
    largest = std::max(largest, object.LocalScale.X);
  }
  EXPECT_GT(farthest, 0.5f);
  EXPECT_LT(farthest, 1.01f);
  EXPECT_NEAR(largest, 1.2, 0.01);
  EXPECT_EQ(object.LocalPosition, Vec3(7, 7));
  EXPECT_EQ(object.LocalScale, Vec3(1, 1, 1));
}

TEST_F(TweenTest, SwingsThatBeginDuringOthersEndWhereThoseBegan) {
  object.LocalPosition = {7, 7};
  for (int i = 0; i < 5; ++i) {
    Tween::Shake(object, 0.5, 1, 20, 90);
    Tween::Punch(object, {0.2f, 0.2f}, 0.5, 10, 1);
    Run(0.07, 0.07);
  }
  Run(1, 1);
  EXPECT_EQ(object.LocalPosition, Vec3(7, 7));
  EXPECT_EQ(object.LocalScale, Vec3(1, 1, 1));
}

TEST_F(TweenTest, RunsOneAfterTheOtherThereAndBackAndAgain) {
  double value = 0;
  const auto set = [&](double to) { value = to; };
  Tween::Value(object, 0, 10, 0.2, set)
      .SetEase(Ease::Linear)
      .OnComplete(Action::Free([&] { log += "first "; }))
      .Then(Tween::Pause(0.2))
      .Then(Tween::Value(object, 10, 30, 0.2, set).SetEase(Ease::Linear))
      .SetLoops(2, LoopKind::ThereAndBack)
      .OnComplete(Action::Free([&] { log += "whole "; }));
  const std::pair<double, double> expected[] = {{0.1, 5},  {0.1, 10}, {0.15, 10}, {0.15, 20}, {0.1, 30},
                                                {0.1, 20}, {0.2, 10}, {0.2, 5},   {0.1, 0}};
  for (const auto& [seconds, at] : expected) {
    Run(seconds);
    EXPECT_NEAR(value, at, 1e-6) << Time.Game;
  }
  EXPECT_EQ(log, "first whole ");

  const Tween endless = Tween::Pause(0.1).Then(Tween::Value(object, 0, 1, 0.1, set).SetEase(Ease::Linear)).SetLoops(-1);
  for (int i = 0; i < 3; ++i) {
    Run(i == 0 ? 0.15 : 0.2);
    EXPECT_NEAR(value, 0.5, 1e-6);
  }
  EXPECT_TRUE(endless.IsRunning());
}

TEST_F(TweenTest, AKillLeavesTheValueAndCompletesNothing) {
  Object& other = Scenes::Get().Current().AddChild("Other");
  Tween::Move(object, {10, 0}, 1).SetEase(Ease::Linear).OnComplete(Action::Free([&] { log += "never"; }));
  Tween::Scale(other, 2, 1).With(Tween::Move(object, {20, 0}, 1));
  Run(0.5);
  const float reached = object.Position().X;
  Tween::KillAll(object);
  Run(0.5);
  EXPECT_EQ(object.Position().X, reached);
  EXPECT_EQ(other.LocalScale.X, 2);
  EXPECT_EQ(log, "");

  Tween self = Tween::Scale(object, 3, 0.1);
  self.OnComplete(Action::Free([&] {
    log += self.IsRunning() ? "running" : "done";
    self.Kill();
    Tween::KillAll(object);
    Tween::Scale(object, 1, 0.1);
  }));
  Run(0.1);
  EXPECT_EQ(object.LocalScale.X, 3);
  Run(0.1);
  EXPECT_EQ(object.LocalScale.X, 1);
  EXPECT_EQ(log, "done");
}

Routine WaitFor(Tween tween, std::string& log) {
  co_await tween;
  log += "awake ";
}

TEST_F(TweenTest, EndsWithTheLifeOfItsTargetAndWakesWhoWaits) {
  WaitFor(Tween::Move(object, {1, 0}, 10), log);
  WaitFor(Tween::Pause(0.1), log);
  Run(0.1);
  EXPECT_EQ(log, "");
  Run(0.05);
  EXPECT_EQ(log, "awake ");
  object.BeginNewLife();
  Run(0.1);
  EXPECT_EQ(log, "awake awake ");
  EXPECT_EQ(Tween::Count(), 0u);
}

TEST_F(TweenTest, ScreenObjectsMoveWhileGameTimeStandsStill) {
  Object& window = Scenes::Get().Current().AddChild("Window");
  ScreenPlace& place = window.Add<ScreenPlace>();
  place.Alpha = 0;
  Time.Scale = 0;
  Tween::Alpha(window, 1, 0.2).SetDelay(0.1);
  Tween::Offset(window, {0, 20}, 0.2);
  Tween::Move(object, {1, 0}, 0.2);
  Run(0.1);
  EXPECT_EQ(place.Alpha, 0);
  Run(0.2);
  EXPECT_EQ(place.Alpha, 1);
  EXPECT_EQ(place.Offset, Vec2(0, 20));
  EXPECT_EQ(object.Position().X, 0);
}

}  // namespace
}  // namespace Tovalen

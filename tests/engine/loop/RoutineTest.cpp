#include "engine/Log.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Scenes.h"

namespace Tovalen {
namespace {

class RoutineTest : public testing::Test {
 protected:
  RoutineTest() { Time = {}; }
  ~RoutineTest() override {
    Scheduler::Get().Clear();
    Scenes::Get().Clear();
    EXPECT_EQ(Scheduler::Get().Count(), 0u);
  }

  void Run(double seconds) {
    constexpr double frame = 0.1;
    for (double passed = 0; passed < seconds - 1e-6; passed += frame) {
      Time.Advance(frame);
      Scheduler::Get().Step();
    }
  }

  std::string log;
};

Routine Count(std::string& log, std::string name, int steps, double pause) {
  for (int i = 0; i < steps; ++i) {
    log += name;
    co_await Seconds(pause);
  }
  log += "-" + name;
}

Routine Outer(std::string& log) {
  log += "(";
  co_await Count(log, "i", 2, 0.1);
  log += ")";
}

TEST_F(RoutineTest, RunsToItsFirstWaitInsideTheCallAtAnyDepth) {
  const Routine outer = Outer(log);
  EXPECT_EQ(log, "(i");
  Run(0.1);
  EXPECT_EQ(log, "(ii");
  Run(0.1);
  EXPECT_EQ(log, "(ii-i)");  // the outer one goes on in the frame in which the inner one ended
  EXPECT_FALSE(outer.IsRunning());
}

TEST_F(RoutineTest, EndingTheOuterLeavesTheInnerRunning) {
  Routine outer = Outer(log);
  outer.Stop();
  outer.Stop();
  Run(0.3);
  EXPECT_EQ(log, "(ii-i");
}

Routine StopsItself(std::string& log, Routine& self) {
  struct Farewell {
    std::string& Log;
    ~Farewell() { Log += "freed"; }
  } farewell{log};
  co_await NextFrame();
  self.Stop();
  log += self.IsRunning() ? "running " : "ended ";
  co_await Seconds(0);
  log += "never";
}

TEST_F(RoutineTest, GoesOnToItsNextWaitWhenItEndsItself) {
  Routine self;
  self = StopsItself(log, self);
  Run(0.3);
  EXPECT_EQ(log, "ended freed");
}

Routine RealThenGame(std::string& log) {
  co_await RealSeconds(0.2);
  log += "real ";
  co_await Seconds(0.2);
  log += "game ";
}

TEST_F(RoutineTest, RealTimeGoesOnWhileGameTimeStandsStill) {
  RealThenGame(log);
  Time.Scale = 0;
  Run(1);
  EXPECT_EQ(log, "real ");
  Time.Scale = 1;
  Run(0.2);
  EXPECT_EQ(log, "real game ");
}

Routine WaitFor(std::string& log, const bool& flag, std::string name) {
  co_await Until([&flag] { return flag; });
  log += name;
}

TEST_F(RoutineTest, ConditionsAreAskedInTheOrderOfWaitingAndTiedRoutinesEndWithTheirObject) {
  bool flag = false;
  Object& object = Scenes::Get().Current().AddChild("Owner");
  WaitFor(log, flag, "a");
  Routine tied = WaitFor(log, flag, "tied");
  tied.TieTo(object);
  WaitFor(log, flag, "b").Stop();
  WaitFor(log, flag, "c");
  Run(0.1);
  EXPECT_TRUE(tied.IsRunning());
  object.SetActive(false);
  object.SetActive(true);
  EXPECT_FALSE(tied.IsRunning());  // also when its object is back at once
  flag = true;
  Run(0.1);
  EXPECT_EQ(log, "ac");
  WaitFor(log, flag, "!");
  EXPECT_EQ(log, "ac!");  // what is true already costs no frame
}

Routine Throws() {
  co_await NextFrame();
  throw std::runtime_error("no such row");
}

Routine ThrowsWhileItWaits(int& asked) {
  co_await Until([&asked]() -> bool { return asked++ > 0 ? throw std::runtime_error("no such row") : false; });
}

Routine WaitFor(std::string& log, Routine failing) {
  co_await failing;
  log += "never";
}

Routine Catches(std::string& log, Routine failing) {
  try {
    co_await WaitFor(log, failing);
  } catch (const std::exception& error) {
    log += error.what();
  }
}

TEST_F(RoutineTest, AnErrorEndsTheRoutineThatMadeItAndThoseThatWaitForIt) {
  for (const bool isInItsCondition : {false, true}) {
    log.clear();
    LogCapture captured;
    int asked = 0;
    Catches(log, isInItsCondition ? ThrowsWhileItWaits(asked) : Throws());
    Count(log, "x", 1, 0.1);
    Run(0.1);
    EXPECT_EQ(captured.Lines, std::vector<std::string>{"error: a routine ended with: no such row"});
    EXPECT_EQ(log, "xno such row-x");
  }
}

}  // namespace
}  // namespace Tovalen

/*
 * Checks that a Call keeps its first end and hands it to both routines that wait for it, and that
 * a call with a time limit ends on real time. The routines write what they get into one shared
 * log, and Run moves Time before it steps the Scheduler that resumes them.
 */
#include "engine/loop/FrameTime.h"
#include "services/Call.h"

namespace Tovalen {
namespace {

class CallTest : public testing::Test {
 protected:
  CallTest() { Time = {}; }
  ~CallTest() override { Scheduler::Get().Clear(); }

  static void Run(double seconds) {
    Time.Advance(seconds);
    Scheduler::Get().Step();
  }

  std::string log;
};

Routine Ask(std::string& log, Call<std::string> call) {
  co_await call;
  log += call.Answer().Value;
  const Answer<std::string> answer = co_await call;  // an ended call is no wait
  log += "," + answer.Value;
}

Routine AskOnce(std::string& log, Call<std::string> call) {
  const Answer<std::string> answer = co_await Call<std::string>(call);
  log += answer.IsTimedOut() ? "late " + answer.Error.Name : answer.Value;
}

TEST_F(CallTest, EndsOnceForAllWhoWait) {
  const Call<std::string> call = Call<std::string>::Begin();
  Ask(log, call);
  AskOnce(log, call);
  Run(1);
  EXPECT_EQ(log, "");
  EXPECT_FALSE(call.IsDone());

  const std::string longText(100, 'x');
  // The first end stays and "again" is dropped. Ask goes on first and passes its second co_await
  // without a pause, so both its parts stand before AskOnce's.
  call.End({{CallEnd::Found}, longText});
  call.End({{CallEnd::Found}, "again"});
  Run(1);
  EXPECT_EQ(log, longText + "," + longText + longText);
}

TEST_F(CallTest, EndsByItselfOnRealTime) {
  const Call<std::string> call = Call<std::string>::Begin(10);
  AskOnce(log, call);
  // A stopped game clock must not hold up the limit of 10: after 9.9 the call is still open, and
  // 0.1 more ends it.
  Time.Scale = 0;
  Run(9.9);
  EXPECT_EQ(log, "");
  Run(0.1);
  EXPECT_EQ(log, "late ConnectionError");
  call.End({{CallEnd::Found}, "too late"});
  EXPECT_TRUE(call.Answer().IsError());
  EXPECT_EQ(call.Answer().Value, "");
}

}  // namespace
}  // namespace Tovalen

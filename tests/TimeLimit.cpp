#include <gtest/gtest.h>
#include <sys/time.h>
#include <unistd.h>

#include <csignal>

namespace Tovalen {
namespace {

constexpr time_t Seconds = 300;  // of work, however busy the machine is: many times what the longest one takes
std::string running;

void TellWhich(int) {
  for (const std::string_view text : {"\nNot over after 5 minutes of work: ", running.c_str(), "\n"}) {
    std::ignore = write(STDERR_FILENO, text.data(), text.size());
  }
  _exit(1);
}

void Limit(time_t seconds) {
  const itimerval limit{{}, {seconds, 0}};
  setitimer(ITIMER_PROF, &limit, nullptr);
}

// A loop that never ends would leave nobody a name to look for.
class TimeLimit : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo& test) override {
    running = std::string(test.test_suite_name()) + "." + test.name();
    Limit(Seconds);
  }
  void OnTestEnd(const testing::TestInfo&) override { Limit(0); }
};

const bool isLimited = [] {
  std::signal(SIGPROF, &TellWhich);
  testing::UnitTest::GetInstance()->listeners().Append(new TimeLimit);
  return true;
}();

}  // namespace
}  // namespace Tovalen

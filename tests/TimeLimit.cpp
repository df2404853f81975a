#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>

namespace Tovalen {
namespace {

constexpr unsigned Seconds = 180;  // many times what the longest one takes
std::string running;

void TellWhich(int) {
  for (const std::string_view text : {"\nNot over after 3 minutes: ", running.c_str(), "\n"}) {
    std::ignore = write(STDERR_FILENO, text.data(), text.size());
  }
  _exit(1);
}

// A loop that never ends would leave nobody a name to look for.
class TimeLimit : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo& test) override {
    running = std::string(test.test_suite_name()) + "." + test.name();
    alarm(Seconds);
  }
  void OnTestEnd(const testing::TestInfo&) override { alarm(0); }
};

const bool isLimited = [] {
  std::signal(SIGALRM, &TellWhich);
  testing::UnitTest::GetInstance()->listeners().Append(new TimeLimit);
  return true;
}();

}  // namespace
}  // namespace Tovalen

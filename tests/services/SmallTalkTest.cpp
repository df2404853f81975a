#include <gtest/gtest.h>

#include "services/local/Inhabitants.h"
#include "services/local/SmallTalk.h"

namespace Tovalen {
namespace {

TEST(SmallTalk, IsLivelyInTheEveningAndMostlyInThePlayersLanguage) {
  const auto heard = [](std::string_view language, int hour, int hours) {
    std::vector<Remark> all;
    for (int day = 1; day <= 28; ++day) {
      const DateTime from = DateTime::Of(2027, 2, day, hour).FromLocal();
      const std::vector<Remark> more = SmallTalk::Between(language, from, from.AddHours(hours));
      all.insert(all.end(), more.begin(), more.end());
    }
    return all;
  };
  const std::vector<Remark> evening = heard("ko-KR", 18, 4);
  const auto korean =
      std::ranges::count_if(evening, [](const Remark& one) { return one.Speaker->Language == "Korean"; });
  EXPECT_GT(korean, std::ssize(evening) / 2);
  EXPECT_LT(korean, std::ssize(evening)) << "others pass by";
  EXPECT_GT(evening.size(), 28u * 4 * 5);
  EXPECT_GT(evening.size(), heard("ko-KR", 12, 4).size() * 3 / 2);
  EXPECT_FALSE(heard("en-US", 2, 4).empty());
  std::map<std::string, DateTime> last;
  for (const Remark& remark : evening) {
    EXPECT_GT((remark.Time - last[remark.Text]).TotalMinutes(), 30) << remark.Text;
    last[remark.Text] = remark.Time;
  }
}

TEST(SmallTalk, IsHeardOnceHoweverOftenOneListens) {
  const DateTime from = DateTime::Of(2027, 2, 3, 19), to = from.AddHours(1);
  std::vector<std::string> whole, parts;
  for (const Remark& remark : SmallTalk::Between("en-US", from, to)) whole.push_back(remark.Text);
  for (DateTime time = from; time < to; time = time.AddSeconds(7)) {
    for (const Remark& remark : SmallTalk::Between("en-US", time, std::min(time.AddSeconds(7), to))) {
      parts.push_back(remark.Text);
    }
  }
  EXPECT_FALSE(whole.empty());
  EXPECT_EQ(parts, whole);
}

}  // namespace
}  // namespace Tovalen

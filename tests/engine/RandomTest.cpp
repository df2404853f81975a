#include "engine/Random.h"

namespace Tovalen {
namespace {

TEST(Random, GivesTheSameRowForTheSameSeed) {
  Random random(1);
  EXPECT_EQ(random.Next(), 0x910a2dec89025cc1u);
  random.Seed(1);
  EXPECT_EQ(random.Id(), "910a2dec89025cc1beeb8da1658eec67");
}

TEST(Random, StaysInItsRanges) {
  Random random(7);
  std::array<int, 3> counts{};
  for (int i = 0; i < 3000; ++i) {
    ++counts.at(random.Range(-1, 2) + 1);
    const double value = random.Range(2.0, 3.0);
    ASSERT_TRUE(value >= 2 && value < 3);
    ASSERT_LE(random.InsideUnitCircle().Length(), 1);
  }
  for (const int count : counts) EXPECT_NEAR(count, 1000, 150);
  EXPECT_EQ(random.Range(5, 5), 5);
  const int any = random.Range(INT_MIN, INT_MAX);
  EXPECT_LT(any, INT_MAX);
}

TEST(Random, DrawsByWeight) {
  Random random(7);
  std::array<int, 4> counts{};
  for (int i = 0; i < 4000; ++i) ++counts.at(random.WeightedIndex(std::array{1.0f, 0.0f, 3.0f, -5.0f}));
  EXPECT_NEAR(counts[0], 1000, 150);
  EXPECT_NEAR(counts[2], 3000, 150);
  EXPECT_EQ(counts[1] + counts[3], 0);
  EXPECT_EQ(random.WeightedIndex({}), -1);
  EXPECT_EQ(random.WeightedIndex(std::array{0.0f, 0.0f}), -1);
}

TEST(Random, ShufflesEveryElementToEveryPlace) {
  Random random(7);
  std::map<std::string, int> seen;
  for (int i = 0; i < 6000; ++i) {
    std::string letters = "abc";
    random.Shuffle(letters);
    ++seen[letters];
  }
  EXPECT_EQ(seen.size(), 6u);
  for (const auto& [letters, count] : seen) EXPECT_NEAR(count, 1000, 150) << letters;
}

}  // namespace
}  // namespace Tovalen

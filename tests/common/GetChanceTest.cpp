#include "common/GetChance.h"
#include "engine/data/Obscured.h"

namespace Tovalen {
namespace {

TEST(GetChance, NeverGivesWhatHasNoWeight) {
  for (int i = 0; i < 100; ++i) {
    EXPECT_FALSE(GetChance::IsTrue(0));
    EXPECT_TRUE(GetChance::IsTrue(1));
    EXPECT_EQ(GetChance::WeightRandomIndex(std::vector<float>{0, 5, 0}), 1);
    EXPECT_EQ(GetChance::WeightRandomIndexToKey({"a", "b", "c"}, std::vector<ObscuredInt>{0, 0, 5}), "c");
  }
  EXPECT_EQ(GetChance::WeightRandomIndex(std::vector<int>{0, 0, 0}), 2);
  EXPECT_EQ(GetChance::WeightRandomIndex(std::vector<float>{}), -1);
  EXPECT_EQ(GetChance::WeightRandomIndexToKey({}, std::vector<float>{}), "");
}

}  // namespace
}  // namespace Tovalen

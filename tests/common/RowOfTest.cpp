#include <gtest/gtest.h>

#include "common/RowOf.h"
#include "engine/Log.h"

namespace Tovalen {
namespace {

TEST(RowOfTest, TellsOfAMissingRowAndAnswersBlank) {
  const Dic<std::string, int> camps = {{"Camp_1", 5}};
  const Dic<int, int> levels = {{1, 10}};
  LogCapture log;
  EXPECT_EQ(RowOf(camps, "Camp_1", "no such camp: "), 5);
  EXPECT_EQ(*FindRow(levels, 1, "no such level: "), 10);
  EXPECT_TRUE(log.Lines.empty());

  EXPECT_EQ(RowOf(camps, "Camp_2", "no such camp: "), 0);
  EXPECT_EQ(FindRow(levels, 2, "no such level: "), nullptr);
  EXPECT_EQ(log.Lines, (std::vector<std::string>{"error: no such camp: Camp_2", "error: no such level: 2"}));
}

}  // namespace
}  // namespace Tovalen

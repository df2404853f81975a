#include "engine/data/Dic.h"

namespace Tovalen {
namespace {

using Amounts = Dic<std::string, int>;

std::string Text(const Amounts& amounts) {
  std::string text;
  for (const auto& [key, amount] : amounts) text += key + std::to_string(amount) + " ";
  return text;
}

TEST(Dic, KeepsTheOrderThroughRemovalsAndCopies) {
  Amounts amounts{{"d", 1}, {"a", 2}, {"c", 3}};
  EXPECT_FALSE(amounts.Add("a", 9));
  EXPECT_TRUE(amounts.Remove("d"));
  EXPECT_FALSE(amounts.Remove("d"));
  amounts["b"] += 4;
  amounts["d"] = 5;
  EXPECT_EQ(Text(amounts), "a2 c3 b4 d5 ");

  const Amounts copy = amounts;
  amounts.RemoveIf([](const std::string&, int amount) { return amount % 2 == 1; });
  EXPECT_EQ(Text(amounts), "a2 b4 ");
  EXPECT_EQ(Text(copy), "a2 c3 b4 d5 ");
  amounts = copy;
  EXPECT_EQ(amounts, copy);
  EXPECT_FALSE(amounts == Amounts({{"c", 3}, {"a", 2}, {"b", 4}, {"d", 5}}));
}

TEST(Dic, FindsAndMissesRows) {
  const Amounts amounts{{"a", 1}};
  EXPECT_EQ(*amounts.Find(std::string_view("abc").substr(0, 1)), 1);
  EXPECT_EQ(amounts.Find("b"), nullptr);
  EXPECT_EQ(amounts["a"], 1);
  try {
    amounts.at("Item_Gold");
    FAIL();
  } catch (const std::out_of_range& error) {
    EXPECT_NE(std::string(error.what()).find("Item_Gold"), std::string::npos);
  }
}

// Rows that come and go in great number, compared with a plain list of pairs.
TEST(Dic, RowsStayWhereTheyAreHoweverItGrowsAndShrinks) {
  Dic<int, std::string> dic;
  std::vector<std::pair<int, const std::string*>> expected;
  uint32_t chance = 1;
  for (int step = 0; step < 5000; ++step) {
    chance = chance * 1664525 + 1013904223;
    const int key = static_cast<int>(chance >> 16) % 700 - 350;
    const auto known = std::find_if(expected.begin(), expected.end(), [&](auto& row) { return row.first == key; });
    ASSERT_EQ(dic.Contains(key), known != expected.end());
    if (known == expected.end()) {
      dic[key] = std::to_string(key);
      expected.emplace_back(key, dic.Find(key));
    } else if (chance % 3 == 0) {
      dic.Remove(key);
      expected.erase(known);
    }
  }
  const Dic<int, std::string> moved = std::move(dic);
  ASSERT_EQ(moved.size(), expected.size());
  auto next = expected.begin();
  for (const auto& [key, text] : moved) {
    EXPECT_EQ(key, next->first);
    EXPECT_EQ(&text, next->second);
    EXPECT_EQ(text, std::to_string(key));
    ++next;
  }
}

}  // namespace
}  // namespace Tovalen

/*
 * Checks that the 100 inhabitants are spread from beginners to far-advanced players at dates
 * between 2025 and 2040, and that they change places from one day to the next.
 */
#include <gtest/gtest.h>

#include "services/local/Inhabitants.h"

namespace Tovalen {
namespace {

TEST(Inhabitants, AreNearEveryoneAtAnyTimeAndOvertakeEachOther) {
  const std::vector<Inhabitant>& all = Inhabitants::All();
  ASSERT_EQ(all.size(), 100u);
  EXPECT_EQ(Inhabitants::Find(all[7].PlayFabId), &all[7]);
  EXPECT_EQ(Inhabitants::Find("somebody"), nullptr);

  for (const DateTime now : {DateTime::Of(2025, 3, 1), DateTime::Of(2027, 1, 1), DateTime::Of(2040, 6, 15, 12)}) {
    std::vector<int> stages;
    for (const Inhabitant& person : all) stages.push_back(Inhabitants::StageOf(person, now));
    std::ranges::sort(stages);
    EXPECT_GE(stages.front(), 1);
    // Sorted from the lowest, index 5 below 400 means at least six beginners, and index 95 above
    // 6000 means at least five who are far ahead.
    EXPECT_LT(stages[5], 400) << "for who has just begun";
    EXPECT_LT(stages[50], 4500);
    EXPECT_GT(stages[95], 6000) << "for who has played for a year";
  }

  const auto level = [&](const Inhabitant& person) {
    return Inhabitants::ValueOn("Level", person, DateTime::Of(2027, 1, 1));
  };
  EXPECT_GT(level(*std::ranges::max_element(all, {}, level)), 10'000) << "also who is further than any record";

  const DateTime today = DateTime::Of(2027, 1, 1);
  int overtaken = 0;
  for (const Inhabitant& one : all) {
    for (const Inhabitant& other : all) {
      const auto isAhead = [&](DateTime now) {
        return Inhabitants::StageOf(one, now) > Inhabitants::StageOf(other, now);
      };
      // Counts ordered pairs in which one leads today but not tomorrow, a tie included. Pairing a
      // person with himself adds 0, as nobody is ahead of himself.
      overtaken += isAhead(today) && !isAhead(today.AddDays(1));
    }
  }
  EXPECT_GT(overtaken, 20);
}

}  // namespace
}  // namespace Tovalen

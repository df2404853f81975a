#include "common/GetDataRealTime.h"
#include "data/PlayerFixture.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "progress/Tries.h"

namespace Tovalen {
namespace {

class TriesTest : public PlayerFixture {
 protected:
  TriesTest() {
    ItemManager::GetInstance().OnInit();
    At("2026-01-04 23:50");  // a Sunday
  }
  ~TriesTest() override { GetDataRealTime = {}; }

  static void At(std::string_view time) { GetDataRealTime.ServerDateTime = *DateTime::FromIso(time); }
  static int64_t Tickets() { return ItemInventoryRecordSystem::GetItemAmount("Item_Dungeon_Key"); }
};

TEST_F(TriesTest, BeginAnewWithTheirPeriod) {
  struct Case {
    Period Each;
    std::string_view Then;
    bool IsNew;
  };
  for (const Case& one : {Case{Period::Day, "2026-01-04 23:59:59", false},
                          {Period::Day, "2026-01-05 00:00", true},
                          {Period::PartOfDay(4), "2026-01-04 23:59:59", false},
                          {Period::PartOfDay(4), "2026-01-05 00:00", true},
                          {Period::PartOfDay(4), "2026-01-04 12:00", false},  // the clock was wrong
                          {Period::Week, "2026-01-05 00:00", true},
                          {Period::Month, "2026-01-31 23:59", false},
                          {Period::Month, "2026-02-01 00:00", true},
                          {Period::Once, "2036-01-01 00:00", false},
                          {Period::Day, "2026-01-03 12:00", false}}) {  // the clock was wrong
    At("2026-01-04 23:50");
    ObscuredInt used, noted;
    ObscuredLong unused = 3;
    DateTime last;
    const Tries byNumber{.Each = one.Each, .Free = 3, .Used = &used, .Noted = &noted};
    const Tries byMoment{.Each = one.Each, .Free = 3, .Unused = &unused, .Last = &last};
    for (const Tries& tries : {byNumber, byMoment}) {
      At("2026-01-04 23:50");
      EXPECT_TRUE(tries.Take({}, 3));
      EXPECT_FALSE(tries.Take({}));
      At(one.Then);
      EXPECT_EQ(tries.Left(), one.IsNew ? 3 : 0) << one.Then;
    }
  }
}

TEST_F(TriesTest, TheyComeAgainWithEachPartOfTheDay) {
  const struct {
    int Parts;
    std::string_view Now, End;
  } cases[] = {{4, "2026-01-04 13:30", "2026-01-04 18:00"},
               {4, "2026-01-04 06:00", "2026-01-04 12:00"},
               {3, "2026-01-04 17:00", "2026-01-05 00:00"},
               {1, "2026-01-04 00:00:01", "2026-01-05 00:00"},
               {0, "2026-01-04 12:00", "2026-01-05 00:00"}};
  for (const auto& test : cases) {
    At(test.Now);
    const Period part = Period::PartOfDay(test.Parts);
    EXPECT_EQ(part.GetEnd(), *DateTime::FromIso(test.End)) << test.Now;
    ObscuredInt noted = part.NumberOf();
    At(test.End);
    EXPECT_FALSE(part.IsNow(noted)) << test.Now;
  }
}

TEST_F(TriesTest, TicketsPayForWhatIsntFree) {
  ObscuredLong unused = 3;
  const Tries rolls{.Free = 3, .Ticket = "Item_Dungeon_Key", .Points = 2, .Unused = &unused};
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Dungeon_Key", 4);
  EXPECT_FALSE(rolls.Take({}, 4));
  EXPECT_EQ(unused, 3);
  bool isChanged = false;
  EXPECT_TRUE(rolls.Take({.Price = {"Item_Dungeon_Key", 1}, .Change = [&] { isChanged = true; }}, 2));
  EXPECT_TRUE(isChanged);
  EXPECT_EQ(unused, 0);
  EXPECT_EQ(Tickets(), 2);
  EXPECT_TRUE(rolls.IsReady());
  EXPECT_FALSE(rolls.IsReady(2));
  EXPECT_FALSE(rolls.IsOver(2));
}

// What was noted by a clock that ran years ahead holds until tonight.
TEST_F(TriesTest, AWrongClockClosesNothingForEver) {
  ObscuredInt films, visits, noted;
  DateTime next;
  const Tries byPause{.Free = 1, .PauseSeconds = 600, .Used = &films, .Next = &next};
  const Tries byNumber{.Free = 1, .Used = &visits, .Noted = &noted};
  At("2099-01-01 12:00");
  EXPECT_TRUE(byPause.Take({}));
  EXPECT_TRUE(byNumber.Take({}));
  At("2026-01-04 23:55");
  EXPECT_EQ(byPause.Left() + byNumber.Left(), 0);
  EXPECT_EQ(byPause.GetWaitSeconds(), 600);
  At("2026-01-05 00:00");
  EXPECT_EQ(byPause.Left() + byNumber.Left(), 2);
  EXPECT_FALSE(byPause.Take({}));  // the pause goes on
  At("2026-01-05 00:05");
  EXPECT_TRUE(byPause.Take({}));
}

}  // namespace
}  // namespace Tovalen

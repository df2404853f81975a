#include "GameFixture.h"
#include "TimeZone.h"
#include "common/GetDataRealTime.h"
#include "data/tables/EditTable.h"
#include "data/tables/EventSTO.h"
#include "event/HotTime.h"
#include "item/ItemInventory.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

TEST_F(GameFixture, HappyHoursMultiplyForTheirTimeAndOnce) {
  Start();
  StartPlaying();
  const auto gainAt = [](int day, int hour) {  // in March, where the player lives
    GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, day, hour).FromLocal();
    StatHotTimeSystem::OnCheck();
    EXPECT_EQ(GetDataRealTime.IsHotTime, GetDataRealTime.HotTimeGetGoldSuperLastPer > 1);
    EXPECT_EQ(GetDataRealTime.IsHotTime, GetDataRealTime.HotTimeGetExpSuperLastPer > 1);
    return GetDataRealTime.HotTimeGetGoldSuperLastPer;
  };
  EXPECT_EQ(gainAt(7, 19), 1);
  EXPECT_EQ(gainAt(7, 20), 2);
  EXPECT_EQ(gainAt(7, 21), 2);
  EXPECT_EQ(gainAt(7, 22), 1);
  EXPECT_EQ(gainAt(7, 21), 1);  // the clock was turned back
  EXPECT_EQ(gainAt(14, 21), 2);
  EXPECT_EQ(gainAt(21, 21), 2);  // from one to the next
  EXPECT_EQ(gainAt(10, 9), 1);  // the clock had been wrong
  EXPECT_EQ(gainAt(21, 21), 2);
  {
    EditTable<EventSTO> events;
    events->HotTimeInfoDic = {};  // a faulty table was published
    EXPECT_EQ(gainAt(21, 21), 1);
  }
  EXPECT_EQ(gainAt(21, 21), 2);
}

TEST_F(GameFixture, ATravellerHasAHappyHourOnce) {
  Start();
  StartPlaying();
  const auto countLogs = [this] {  // of each beginning and each end
    return Online().Data.Text("SELECT count(*) FROM event WHERE body LIKE '%\"Hot_Time\"%'", {}).value_or("");
  };
  const TimeZone home("JST-9");
  const struct {
    const char* Zone;
    int Hour;  // UTC; the happy hour lasts from 20 to 22 o'clock where the player is
    bool IsOn;
  } places[] = {{"JST-9", 10, false}, {"JST-9", 11, true},  {"UTC0", 12, true},  {"JST-9", 12, true},
                {"UTC0", 13, false},  {"JST-9", 13, false}, {"UTC0", 20, false}, {"EST5", 25, false}};
  for (const auto& [zone, hour, isOn] : places) {
    TimeZone::GoTo(zone);
    GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 7).AddMinutes(hour * 60);
    StatHotTimeSystem::OnCheck();
    EXPECT_EQ(GetDataRealTime.IsHotTime, isOn) << zone << " at " << hour;
  }
  EXPECT_EQ(countLogs(), "2");

  // A weekend on which the clocks are set back has an hour more than the table says.
  TimeZone::GoTo("CET-1CEST,M3.5.0,M10.5.0/3");
  EditTable<EventSTO> events;
  events->HotTimeInfoDic = {{"Weekend", {2, 2, {}, DateTime::Of(2026, 10, 26), DateTime::Of(2026, 10, 24)}}};
  for (int second = 0; second < 3; ++second) {
    GetDataRealTime.ServerDateTime = DateTime::Of(2026, 10, 23, 22, 0, second);
    StatHotTimeSystem::OnCheck();
    EXPECT_TRUE(GetDataRealTime.IsHotTime);
  }
  EXPECT_EQ(countLogs(), "3");
}

TEST_F(GameFixture, EachHappyHourHasOneGift) {
  Start();
  StartPlaying();
  const auto claimAt = [](int day, int hour) {
    GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, day, hour).FromLocal();
    StatHotTimeSystem::OnCheck();
    return StatHotTimeSystem::OnClaimGift();
  };
  const int64_t before = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
  EXPECT_FALSE(claimAt(7, 19));
  EXPECT_TRUE(claimAt(7, 20));
  const int64_t gift = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond") - before;
  EXPECT_GT(gift, 0);
  EXPECT_FALSE(claimAt(7, 21));
  EXPECT_FALSE(claimAt(7, 23));
  EXPECT_TRUE(claimAt(14, 21));
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), before + 2 * gift);
}

}  // namespace
}  // namespace Tovalen

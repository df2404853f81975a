#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "data/tables/EditTable.h"
#include "data/tables/EventSTO.h"
#include "event/HotTime.h"
#include "item/ItemInventory.h"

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

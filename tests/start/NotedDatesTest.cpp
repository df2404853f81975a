#include "GameFixture.h"
#include "buff/Blessing.h"
#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/tables/BlessingBuffSTO.h"
#include "engine/loop/DeviceClock.h"
#include "item/ItemInventory.h"
#include "quest/SevenDayQuest.h"
#include "shop/PurchaseRecords.h"

namespace Tovalen {
namespace {

// The clock is wrong for two minutes in which the player goes on, and right again.
TEST_F(GameFixture, OneWrongClockHoldsNothingUp) {
  constexpr std::string_view blessing = "Blessing_Buff_Attack", offer = "Shop_Package_Key_Ring";  // once a day
  for (const int days : {365, 1, -200}) {
    SCOPED_TRACE(days);
    Forget();
    StartPlaying();
    DeviceClock::Get().Shift(TimeSpan::FromDays(days));
    Run(120);
    BuffBlessingStartSystem::OnStartBuff(blessing);
    PurchaseDataInfoSystem::SetAddPurchaseRecord(offer);
    DeviceClock::Get().Shift(TimeSpan::FromDays(-days));
    const int daysPlayed = GetData::Player().PlayDays;
    const int64_t gold = ItemInventoryRecordSystem::GetItemAmount("Item_Gold");
    Run(61);

    EXPECT_LE(GetData::PlayerTitleData().LastPlayDateTime, DeviceClock::Get().UtcNow());
    EXPECT_LE(BuffBlessingRecordSystem::GetBuffRemainSeconds(blessing),
              BuffBlessingInfoSystem::GetBuffInfo(blessing).Duration_Time);
    if (days > 0) {
      EXPECT_LT(ItemInventoryRecordSystem::GetItemAmount("Item_Gold") - gold, 2000);
    }
    EXPECT_EQ(GetData::Player().PlayDays, daysPlayed);
    EXPECT_EQ(GetData::Player().TodayDateInt, GetDateTime::GetServerTodayInt());

    DeviceClock::Get().Shift(TimeSpan::FromDays(2));
    Run(121);
    EXPECT_EQ(GetData::Player().PlayDays, daysPlayed + 1);
    EXPECT_EQ(QuestSevenDayCheckSystem::GetCurrentPlayDay(), 3);
    EXPECT_FALSE(PurchaseCheckSystem::IsLimitOver(offer));
  }
}

TEST_F(GameFixture, AnOpenGameOnASleepingDeviceEarnsAsAClosedOne) {
  Start();
  StartPlaying();
  Run(61);
  const int64_t before = ItemInventoryRecordSystem::GetItemAmount("Item_Gold");
  DeviceClock::Get().Shift(TimeSpan::FromHours(8));
  Run(61);
  EXPECT_GT(ItemInventoryRecordSystem::GetItemAmount("Item_Gold") - before, 80'000);
  EXPECT_TRUE(IsShown("IdleRewardUI"));
}

}  // namespace
}  // namespace Tovalen

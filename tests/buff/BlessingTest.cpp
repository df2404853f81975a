#include "GameFixture.h"
#include "buff/Blessing.h"
#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/SkillRecords.h"
#include "data/tables/BlessingBuffSTO.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "stat/StatBattleData.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

using Check = BuffBlessingCheckSystem;
using Start = BuffBlessingStartSystem;

constexpr std::string_view Attack = "Blessing_Buff_Attack";

class BlessingTest : public GameFixture {
 protected:
  BlessingTest() {
    this->GameFixture::Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 1;  // opens them
  }

  static double Damage() {
    StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
    return WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse.NormalDamage;
  }
  static void Pass(double seconds) {
    GetDataRealTime.ServerDateTime += TimeSpan::FromSeconds(seconds);
    Start::OnCheckTime();
  }
};

TEST_F(BlessingTest, StrengthensForItsTimeOnly) {
  const double before = Damage(), lasting = StatBattleDataSystem::GetPlayerNormalBattleData().NormalDamage;
  EXPECT_TRUE(Check::IsForFree(Attack));
  EXPECT_TRUE(Start::OnStartBuff(Attack));
  EXPECT_FALSE(Start::OnStartBuff(Attack));
  EXPECT_EQ(GetData::PlayerBuffData().BuffVipExp, 1);
  EXPECT_NEAR(Damage(), before * 1.2, 1);
  EXPECT_EQ(StatBattleDataSystem::GetPlayerNormalBattleData().NormalDamage, lasting);

  Pass(1799);
  EXPECT_TRUE(Check::IsUseBuff(Attack));
  UpdateBattleDataUpdateSystem& strength = UpdateManager::GetInstance().BattleDataUpdateSys;
  strength.TakeRequest();
  Pass(2);
  EXPECT_TRUE(strength.TakeRequest());
  EXPECT_FALSE(Check::IsUseBuff(Attack));
  EXPECT_EQ(Damage(), before);
  EXPECT_FALSE(Check::IsForFree(Attack));
  EXPECT_TRUE(Check::IsAnythingFree());  // the others still are
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Ad_Pass", 1);
  EXPECT_TRUE(Check::IsForFree(Attack));

  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Auto_Buff", 1);
  Pass(1);
  EXPECT_TRUE(Check::IsUseBuff(Attack));
  Pass(1801);  // begins anew by itself
  EXPECT_TRUE(Check::IsUseBuff(Attack));
  EXPECT_EQ(BuffBlessingRecordSystem::GetBuffData(Attack).BuffExp, 3);
  EXPECT_GT(StatBattleDataSystem::GetPlayerNormalBattleData().NormalDamage, lasting);
}

TEST_F(BlessingTest, UsesRaiseLevels) {
  const int most = BuffBlessingInfoSystem::GetBuffInfo(Attack).Buff_Max_Level;
  struct Case {
    int Uses, Level, Now, Need;  // of the blessing: a level for each 10
    int VipLevel, VipNow, VipNeed;  // from 10, 30, 60 ... 2000 uses on
  };
  const double before = Damage();
  for (const Case& c : {Case{0, 0, 0, 10, 0, 0, 10}, Case{10, 1, 0, 10, 1, 0, 20}, Case{29, 2, 9, 10, 1, 19, 20},
                        Case{30, 3, 0, 10, 2, 0, 30}, Case{2000, most, 0, 0, 10, 0, 0}}) {
    SCOPED_TRACE(c.Uses);
    BuffBlessingRecordSystem::GetBuffData(Attack).BuffExp = c.Uses;
    GetData::PlayerBuffData().BuffVipExp = c.Uses;
    EXPECT_EQ(BuffBlessingLevelSystem::GetBuffLevel(Attack), c.Level);
    EXPECT_EQ(BuffBlessingLevelSystem::GetVipLevel(), c.VipLevel);
    const BlessingProgress now = BlessingProgress::Of(Attack), vip = BlessingProgress::OfVip();
    EXPECT_EQ(std::pair(now.Now, now.Need), std::pair(c.Now, c.Need));
    EXPECT_EQ(std::pair(vip.Now, vip.Need), std::pair(c.VipNow, c.VipNeed));
    EXPECT_NEAR(Damage(), before * (1 + 0.02 * c.VipLevel), 1);
  }
}

TEST_F(BlessingTest, VipGetsAGiftADay) {
  EXPECT_FALSE(BuffBlessingVipRewardSystem::OnReceive());
  GetData::PlayerBuffData().BuffVipExp = 30;
  const int64_t before = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
  EXPECT_TRUE(BuffBlessingVipRewardSystem::OnReceive());
  EXPECT_FALSE(BuffBlessingVipRewardSystem::OnReceive());
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond") - before, InPack("Pack_Blessing_Vip_02"));
  Pass(-86400);  // a clock that is set back brings no other one
  EXPECT_FALSE(Check::IsCanReceiveVipDailyReward());
  Pass(2 * 86400);
  EXPECT_TRUE(Check::IsCanReceiveVipDailyReward());
}

}  // namespace
}  // namespace Tovalen

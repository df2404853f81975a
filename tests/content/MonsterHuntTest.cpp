#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "content/MonsterHunt.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/StageEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/ServerRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/MonsterHuntSTO.h"
#include "item/ItemInventory.h"
#include "post/Postbox.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

class MonsterHuntTest : public GameFixture {
 protected:
  MonsterHuntTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 8;
  }
  static MonsterHuntPlayData& Record() { return GetData::MonsterHuntPlayData(); }
  static int64_t Cores() { return ItemInventoryRecordSystem::GetItemAmount("Item_Monster_Hunt_Tech_Core"); }

  void Fight(double damage) {
    StageMonsterHuntBossPlaySystem::OnEnter();
    const auto isHome = [] { return GetDataRealTime.PlayStageType == StageEnum::MainWorld; };
    ASSERT_TRUE(RunUntil([&] { return GetDataRealTime.IsBattleStart && !isHome(); }));
    WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse.NormalDamage = damage;
    ASSERT_TRUE(RunUntil(isHome, 120));
  }
};

TEST_F(MonsterHuntTest, OnlyAWinIsPaidAndLeadsToTheNextTier) {
  EXPECT_FALSE(MonsterHuntBossRecordSystem::OnQuick());  // nothing was won yet
  Fight(0);
  EXPECT_EQ(MonsterHuntBossInfoSystem::GetFreeVisits(), 3);
  EXPECT_EQ(Record().BossClearedTierLevel, 0);
  Fight(1e12);
  EXPECT_EQ(Record().BossPlayPointCount, 2);
  EXPECT_EQ(Record().BossClearedTierLevel, 1);
  EXPECT_EQ(Cores(), 50);

  Record().BossClearedTierLevel = 5;
  EXPECT_TRUE(MonsterHuntBossRecordSystem::OnQuick());
  EXPECT_TRUE(MonsterHuntBossRecordSystem::OnQuick());
  EXPECT_EQ(Cores(), 50 + 2 * 78);
  EXPECT_FALSE(MonsterHuntBossRecordSystem::OnQuick());
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Dungeon_Key", 1);
  EXPECT_TRUE(MonsterHuntBossRecordSystem::OnQuick());
  EXPECT_FALSE(MonsterHuntBossCheckSystem::CanChallenge());
}

TEST_F(MonsterHuntTest, KillsPayInTheirWeek) {
  MonsterHuntPassRecordSystem::OnEnsureWeeklyPassReset();
  Record().WeeklyOnlineKillCount = 499;
  EXPECT_FALSE(MonsterHuntPassRecordSystem::OnClaimAllPass());
  MonsterHuntKillRecordSystem::OnMonsterKilledBatch(600);  // while the player was away
  EXPECT_FALSE(MonsterHuntPassRecordSystem::OnClaimAllPass());
  MonsterHuntKillRecordSystem::OnMonsterKilled();
  EXPECT_TRUE(MonsterHuntPassRecordSystem::OnClaimAllPass());
  EXPECT_FALSE(MonsterHuntPassRecordSystem::OnClaimAllPass());
  EXPECT_EQ(GetData::PlayerMainStageData().MonsterHunterTotalKillPoint, 601);

  Record().WeeklyOnlineKillCount = 1'000'000;  // nobody claims that, nor what was for a later day
  Record().PassWeeklyNextResetDateInt = GetDateTime::GetServerTodayInt();
  MonsterHuntPassRecordSystem::OnEnsureWeeklyPassReset();
  EXPECT_EQ(PostInfoSystem::GetPostListByCheckEndDate().back().Titles, "Monster hunt: rewards you left behind");
  EXPECT_EQ(Record().WeeklyOnlineKillCount, 0);
  EXPECT_TRUE(Record().PassClaimList.empty());
  EXPECT_GT(Record().PassWeeklyNextResetDateInt, GetDateTime::GetServerTodayInt());
}

TEST_F(MonsterHuntTest, OneTechniqueOpensTheNext) {
  const Dic<std::string, MonsterHuntTechInfoRowData>& techniques = MonsterHuntSTO::GetInstance().TechInfoDic;
  const int levels = techniques.at("Hunt_2_1").Open_Condition_Level.front();
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Monster_Hunt_Tech_Core",
                                                  levels * techniques.at("Hunt_1_1").Upgrade_Need_Item_Amount + 40);
  EXPECT_FALSE(Upgrade::Run(MonsterHuntTechUpgrade, "Hunt_2_1"));
  EXPECT_TRUE(Upgrade::Run(MonsterHuntTechUpgrade, "Hunt_1_1", levels));
  EXPECT_EQ(Upgrade::Check(MonsterHuntTechUpgrade, "Hunt_2_1"), UpgradeState::TooPoor);
  EXPECT_EQ(Cores(), 40);
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Monster_Hunt_Tech_Core", 10);
  EXPECT_EQ(Upgrade::Check(MonsterHuntTechUpgrade, "Hunt_2_1"), UpgradeState::Possible);
  DataManager::GetInstance().FeatureGateContainer->FeatureGateDic["MonsterHunt"] = false;  // by the operators
  EXPECT_EQ(Upgrade::Check(MonsterHuntTechUpgrade, "Hunt_2_1"), UpgradeState::Locked);
}

}  // namespace
}  // namespace Tovalen

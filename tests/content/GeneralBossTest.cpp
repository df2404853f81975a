#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "content/GeneralBoss.h"
#include "content/ui/GeneralBossUI.h"
#include "data/GetData.h"
#include "data/enums/StageEnums.h"
#include "data/records/ContentRecords.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "post/Postbox.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

class GeneralBossTest : public GameFixture {
 protected:
  GeneralBossTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 8;
    GeneralBossRecordSystem::OnMonthlyReset();
  }
  static GeneralBossRecordData& Record() { return GetData::PlayerContentData().GeneralBossRecordUseData; }
};

TEST_F(GeneralBossTest, TheDamageOfAVisitIsTheRecord) {
  GeneralBossUIMgr->OnOpenUI();
  Run(1);
  EXPECT_EQ(TextAt("GeneralBossUI/Set_My_Ranking"), "-");
  StageGeneralBossPlaySystem::OnEnter();
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.PlayStageType == StageEnum::GeneralBoss; }));
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; }));
  PlayerEntity& hero = *WorldManager::GetInstance().PlayerEnt;
  hero.ObjectEnt->BattleDataUse.NormalDamage = 1e9;
  Run(20);
  hero.OnHit({.Damage = 1e15});
  Run(5);
  EXPECT_TRUE(GetDataRealTime.IsBattleStart);  // the time runs on without him
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.PlayStageType == StageEnum::MainWorld; }, 120));
  EXPECT_GT(Record().MyBestRecord, 1e9);
  EXPECT_GE(Record().LastClearStepLevel, 3);
  EXPECT_TRUE(RunUntil([this] { return IsShown("GeneralBossUI") && TextAt("GeneralBossUI/Set_My_Ranking") != "-"; }));
  Record().GeneralBossDealInsertDateInt = 202401;
  Run(1.1);
  EXPECT_EQ(TextAt("GeneralBossUI/Set_My_Ranking"), "-") << "of last month";
}

TEST_F(GeneralBossTest, EachStepPaysOnceAndTheMonthPaysForThem) {
  struct Case {
    double Damage;
    int Step;
  };
  for (const Case& c : {Case{1000, 0}, {1001, 1}, {1e6, 1}, {1e6 + 1, 2}, {500, 2}}) {
    GeneralBossRecordSystem::OnBattleEnd(c.Damage);
    EXPECT_EQ(Record().LastClearStepLevel, c.Step) << c.Damage;
  }
  EXPECT_TRUE(GeneralBossRecordSystem::OnRewardClaimProcess());
  EXPECT_FALSE(GeneralBossRecordSystem::OnRewardClaimProcess());
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Partner_Feed"), 10000 + 20000);
  EXPECT_FALSE(GeneralBossCheckSystem::IsMonthlyRewardClaimable());

  GeneralBossRecordSystem::OnBattleEnd(1e10);  // step 3, not fetched
  Record().GeneralBossDealInsertDateInt = 202401;
  EXPECT_TRUE(GeneralBossRecordSystem::OnMonthlyRewardClaimProcess());
  EXPECT_FALSE(GeneralBossRecordSystem::OnMonthlyRewardClaimProcess());
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Partner_Feed"), 10000 + 20000);
  const std::vector<PostboxPostRowData> letters = PostInfoSystem::GetPostListByCheckEndDate();
  EXPECT_EQ(letters.back().Titles, "Giant boss: rewards you left behind");
  EXPECT_EQ(letters.back().ItemRewardList.at(0).Amount, 30000);
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), 3 * InPack("Pack_General_Boss_Month"));
  EXPECT_EQ(Record().MyBestRecord, 0);
  GeneralBossRecordSystem::OnBattleEnd(1e7);  // steps that were claimed before pay nothing
  EXPECT_FALSE(GeneralBossRecordSystem::OnRewardClaimProcess());
}

}  // namespace
}  // namespace Tovalen

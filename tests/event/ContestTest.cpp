#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/enums/StageEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/TitleRecords.h"
#include "data/tables/EditTable.h"
#include "data/tables/EventSTO.h"
#include "engine/loop/DeviceClock.h"
#include "event/Contest.h"
#include "event/WorldBoss.h"
#include "event/ui/EventWorldBossUI.h"
#include "item/ItemInventory.h"
#include "ranking/RankingManager.h"
#include "server/ServerManager.h"
#include "server/ServerTime.h"
#include "services/Call.h"
#include "services/local/LocalServices.h"
#include "shop/PurchaseGoods.h"
#include "shop/PurchaseRecords.h"

namespace Tovalen {
namespace {

// Play begins on the first of March, in a season that ends with the 12th.
class ContestTest : public GameFixture {
 protected:
  ContestTest() {
    Now = InSeason.AddDays(1);
    Start();
    StartPlaying();
    Run(2);
  }

  static EventWorldBossRecordData& Record() { return GetData::PlayerContentData().EventWorldBossRecordUseData; }
  void GoOn(double days) {
    DeviceClock::Get().Shift(TimeSpan::FromDays(days));
    Run(130);
  }
  static std::string Letters() {  // of the season
    std::string packs;
    for (const PostboxPostRowData& post : GetData::PlayerTitleData().LocalPostboxUseList) {
      if (post.ItemPackKey.starts_with("Pack_Contest_")) packs += post.ItemPackKey + " ";
    }
    return packs;
  }
};

TEST_F(ContestTest, AfterTheFreeFightsEachTakesATicketAndAllCountForThePass) {
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_World_Boss_Ticket", 2);
  EXPECT_EQ(WorldBossContest.GetFightsLeft(), 7);
  int fights = 0;
  while (WorldBossContest.Fight()) ++fights;
  EXPECT_EQ(fights, 7);
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_World_Boss_Ticket"), 0);
  EXPECT_TRUE(Claim::RunAll(WorldBossContest.Pass));
  EXPECT_EQ(Record().Contest.ClaimedFreePassStepKeyList.size(), 2u) << "after three fights and after six";
  EXPECT_TRUE(Record().Contest.ClaimedPaidPassStepKeyList.empty());
  GoOn(1);
  EXPECT_EQ(WorldBossContest.GetFightsLeft(), 5);
}

TEST_F(ContestTest, TheScreenKnowsTheFightsThatItsPassHasJustPaid) {
  while (WorldBossContest.Fight()) continue;
  Record().Contest.TotalPlayCount = 12;  // the fourth step pays two tickets
  const std::string left = "EventWorldBossUI/Set_Remain_Play_Count", notice = "FlowNoticeUI/Set_Notice";
  EventWorldBossUIMgr->OnOpenUI();
  EXPECT_EQ(TextAt(left), "0");
  TapOn("EventWorldBossUI/Button_Challenge");
  EXPECT_EQ(TextAt(notice), GetWord::Key("Lang_Event_World_Boss_UI_Alert_Daily_Limit"));
  TapOn("EventWorldBossUI/Button_Tab_Pass");
  TapOn("EventWorldBossUI/Button_Pass_All_Claim");
  Run(1);
  TapOn("ToastGetItemPopupUI/Button_Close");
  Run(1);
  TapOn("EventWorldBossUI/Button_Pass_All_Claim");  // it looks off, and says why
  EXPECT_EQ(TextAt(notice), GetWord::Key("Lang_Game_Pass_UI_Alert_Empty_Claim"));
  TapOn("EventWorldBossUI/Button_Tab_Main");
  EXPECT_EQ(TextAt(left), "2");
}

TEST_F(ContestTest, AFightThatOutlastsItsSeasonSaysSoAtHome) {
  StageWorldBossPlaySystem::OnEnter();
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; }));
  DeviceClock::Get().Shift(TimeSpan::FromDays(12));
  ServerManager::GetInstance().ServerTimeSys->OnSetServerTimeAndWait();
  ASSERT_TRUE(RunUntil([&] { return IsShown("IdleRewardUI"); }, 5));
  TapOn("IdleRewardUI/Button_Close");
  ASSERT_TRUE(RunUntil([&] { return IsShown("FlowNoticeUI"); }, 130));
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key("Lang_Default_Alert_Event_End"));
  EXPECT_EQ(GetDataRealTime.PlayStageType, StageEnum::MainWorld);
  EXPECT_FALSE(IsShown("EventWorldBossUI"));
}

TEST_F(ContestTest, TheBoardsBeginAnewWithEachSeason) {
  for (const auto& [board, event] :
       {std::pair("WorldBoss", EventEnum::World_Boss), std::pair("PvpDuel", EventEnum::Arena)}) {
    const std::string dates =
        Online().Data.Text("SELECT json FROM document WHERE collection = 'Board' AND id = ?1", {board}).value_or("");
    for (const auto& [key, info] : EventSTO::GetInstance().InfoDic) {
      if (info.Event_Type != event) continue;
      EXPECT_NE(dates.find(info.Start_Date_UTC_Time.Format("yyyy-MM-dd")), std::string::npos) << key;
    }
  }
}

TEST_F(ContestTest, ASeasonPaysByItsFinalRankAndTheNextBeginsAnew) {
  const std::string season = WorldBossContest.GetSeason();
  for (int i = 0; i < 5; ++i) EXPECT_TRUE(WorldBossContest.Fight());
  GoOn(1);
  EXPECT_TRUE(WorldBossContest.Fight());
  PurchaseDataInfoSystem::SetAddPurchaseRecord(WorldBossContest.GetInfo()->Pass_Shop_Key);
  EXPECT_TRUE(Claim::Run(WorldBossContest.Pass, "World_Boss_Pass_01", 1));
  RankingManager::GetInstance().LoadSys.OnLoadMyRankingWait(LeaderboardEnum::WorldBoss);
  Run(1);  // what is known of the rank is from before the best fight
  EventWorldBossRecordSystem::OnBattleEnd(season, 1e35);
  Run(1);

  Online().Faults.push_back(
      {.Call = "GetLeaderboardAroundPlayer", .Use = 0, .Error = ServiceError::ServiceUnavailable});
  GoOn(10);
  EXPECT_EQ(Letters(), "Pack_Contest_Paid_2 ") << "the rank isn't known yet";
  Online().Faults.clear();
  Run(61);
  EXPECT_EQ(Letters(), "Pack_Contest_Paid_2 Pack_Contest_Rank_Star ");
  EXPECT_TRUE(WorldBossContest.IsOnBoard());
  EXPECT_FALSE(WorldBossContest.Fight());
  EventWorldBossRecordSystem::OnBattleEnd(season, 1e36);
  EXPECT_EQ(Record().BestSingleRunDamage, 1e35) << "too late";
  Restart();
  StartPlaying();
  Run(130);
  EXPECT_EQ(Letters(), "Pack_Contest_Paid_2 Pack_Contest_Rank_Star ") << "once";

  GoOn(20);  // in the running game
  EXPECT_NE(WorldBossContest.GetSeason(), season);
  EXPECT_TRUE(WorldBossContest.IsOn());
  EXPECT_EQ(Record().Contest.TotalPlayCount, 0);
  EXPECT_LT(EventWorldBossRecordSystem::GetScore(), 0) << "nobody stands on a board before his first fight";
  EXPECT_FALSE(WorldBossContest.HasPass());
}

TEST_F(ContestTest, WhoHasDealtNoDamageHasAPlaceToo) {
  EventWorldBossRecordSystem::OnBattleEnd(WorldBossContest.GetSeason(), 0);
  Run(1);
  GoOn(12);
  EXPECT_EQ(Letters(), "Pack_Contest_Rank_Crowd ");
}

TEST_F(ContestTest, WhatWasPaidForComesHoweverLateThePlayerIs) {
  PurchaseDataInfoSystem::SetAddPurchaseRecord(WorldBossContest.GetInfo()->Pass_Shop_Key);
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(WorldBossContest.Fight());
  GoOn(25);  // its places pay no longer
  EXPECT_EQ(Letters(), "Pack_Contest_Paid_1 ");
}

TEST_F(ContestTest, APassThatIsPaidTooLateIsForTheNextSeasonThatSellsOne) {
  const std::string season = WorldBossContest.GetSeason(), pass = WorldBossContest.GetInfo()->Pass_Shop_Key;
  EditTable<EventSTO> events;
  events->ContestInfoDic.at("Event_World_Boss_2027_04").Pass_Shop_Key = {};
  GoOn(28);
  PurchaseGoods::OfOrder(pass, season)->Change();
  EXPECT_TRUE(PurchaseCheckSystem::IsPurchased(events->ContestInfoDic.at("Event_World_Boss_2027_05").Pass_Shop_Key));
}

TEST_F(ContestTest, AClockThatGoesBackAndForthLosesNothingAndPaysNothingTwice) {
  const auto fight = [](int times) {
    for (int i = 0; i < times; ++i) EventWorldBossRecordSystem::OnBattleEnd(WorldBossContest.GetSeason(), 1);
    Claim::RunAll(WorldBossContest.Pass);
  };
  fight(3);
  GoOn(12);
  const std::string letters = Letters();
  EXPECT_EQ(letters, "Pack_Contest_Rank_Crowd ");
  GoOn(20);
  fight(4);
  GoOn(30);
  fight(5);
  for (const auto& [days, fights] : {std::pair(-60, 3), {60, 5}, {-30, 4}, {-30, 3}, {60, 5}}) {
    GoOn(days);
    EXPECT_TRUE(WorldBossContest.Bind());
    EXPECT_EQ(Record().Contest.TotalPlayCount, fights);
    EXPECT_FALSE(Claim::IsPossibleEvenOne(WorldBossContest.Pass));
    EXPECT_EQ(Letters(), letters);
  }
}

}  // namespace
}  // namespace Tovalen

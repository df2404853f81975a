#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/Period.h"
#include "common/hub/UpdateManager.h"
#include "content/MissionQuest.h"
#include "content/MonsterHunt.h"
#include "content/MonthlyDungeon.h"
#include "content/ui/ContentInventoryUI.h"
#include "content/ui/MonthlyDungeonUI.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/ServerRecords.h"
#include "data/tables/EditTable.h"
#include "data/tables/MissionQuestSTO.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;
using Quilt = MonthlyDungeonRecordSystem;
using Errands = MissionQuestRecordSystem;

class QuiltAndErrandsTest : public GameFixture {
 protected:
  QuiltAndErrandsTest() {
    Now = InSeason;
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 12;
  }
};

TEST_F(QuiltAndErrandsTest, PatchesTakeFreeVisitsAndThenKeysUntilTheQuiltIsComplete) {
  const std::vector<std::string> board = MonthlyDungeonInfoSystem::GetBoard();
  ASSERT_EQ(board.size(), 25u);
  for (int i = 0; i < 6; ++i) EXPECT_TRUE(Quilt::OnClaimTileReward(board[static_cast<size_t>(i)]));
  EXPECT_FALSE(Quilt::OnClaimTileReward(board[0]));  // it is open
  EXPECT_FALSE(Quilt::OnClaimTileReward(board[6]));  // nothing to pay with
  Items::OnAddItemToInventory("Item_Dungeon_Key", 20);
  for (size_t i = 6; i < board.size(); ++i) EXPECT_TRUE(Quilt::OnClaimTileReward(board[i]));
  EXPECT_EQ(Items::GetItemAmount("Item_Dungeon_Key"), 1);
  const MonthlyDungeonPlayData& record =
      Quilt::GetOrCreatePlayData(MonthlyDungeonInfoSystem::GetCurrentMonthlyDungeonKey());
  EXPECT_EQ(record.CurrentBoardLevel, 2);
  EXPECT_TRUE(record.ClearedTileKeyList.empty());
  EXPECT_EQ(Quilt::GetOrCreatePlayData("another month").CurrentBoardLevel, 2);

  const int64_t diamonds = Items::GetItemAmount("Item_Diamond");
  EXPECT_TRUE(Quilt::OnClaimAllMilestone());  // those of 10 and 25 patches
  EXPECT_FALSE(Quilt::OnClaimAllMilestone());
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond") - diamonds, InPack("Pack_Patch_Goal_1") + InPack("Pack_Patch_Goal_2"));
}

TEST_F(QuiltAndErrandsTest, AListTellsWhatThePatchesHold) {
  const std::vector<std::string> board = MonthlyDungeonInfoSystem::GetBoard();
  for (const size_t patch : {0, 7, 20}) Quilt::OnClaimTileReward(board[patch]);
  int opened = 0, all = 0;
  for (const QuiltGift& gift : MonthlyDungeonInfoSystem::GetGifts()) {
    opened += gift.Opened;
    all += gift.All;
  }
  EXPECT_EQ(opened, 3);
  EXPECT_EQ(all, 25);
  MonthlyDungeonUIMgr->OnOpenUI();
  TapOn("MonthlyDungeonUI/Button_Gifts");
  EXPECT_TRUE(IsShown("MonthlyDungeonUI/Window_Gifts/Set_Count"));
}

TEST_F(QuiltAndErrandsTest, APatchOfLastMonthIsNotSewnIntoTheNewQuilt) {
  const std::string patch = MonthlyDungeonInfoSystem::GetBoard()[0];
  GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddMonths(1);  // while its screen stands open
  EXPECT_FALSE(Quilt::OnClaimTileReward(patch));
  EXPECT_TRUE(Quilt::GetCurrentPlayData().ClearedTileKeyList.empty());
}

TEST_F(QuiltAndErrandsTest, RitesThatRiseMakeThePlayerStronger) {
  UpdateBattleDataUpdateSystem& strength = UpdateManager::GetInstance().BattleDataUpdateSys;
  const std::vector<std::string> board = MonthlyDungeonInfoSystem::GetBoard();
  GetData::PlayerContentData().MonthlyDungeonTotalData.TotalRiteExp = 249;  // the fifth level begins at 250
  const double power = StatBattlePowerSystem::GetNormalBattlePower();
  for (const size_t patch : {0, 1}) {
    strength.TakeRequest();
    Quilt::OnClaimTileReward(board[patch]);
    EXPECT_EQ(strength.TakeRequest(), patch == 0);
  }
  EXPECT_GT(StatBattlePowerSystem::GetNormalBattlePower(), power);
}

TEST_F(QuiltAndErrandsTest, PatchesStayOpenFromOlderSavesAndWithOtherTables) {
  const std::vector<std::string> board = MonthlyDungeonInfoSystem::GetBoard(), open{board[3], board[24]};
  Quilt::GetCurrentPlayData().ClearedTileIndexList = {3, 24, 3, -1, 25};
  EXPECT_EQ(Quilt::GetCurrentPlayData().ClearedTileKeyList, open);
  Quilt::GetCurrentPlayData().RandomTileKeyList[0] = "a patch that is gone";
  EXPECT_EQ(Quilt::GetCurrentPlayData().ClearedTileKeyList, open);
  EXPECT_TRUE(std::ranges::is_permutation(MonthlyDungeonInfoSystem::GetBoard(), board));
}

TEST_F(QuiltAndErrandsTest, WhatTheOperatorsCloseStaysShutAndCallsNobody) {
  constexpr std::string_view dot = "ContentInventoryUI/Content_Monthly_Dungeon/Get_Dot";
  ContentInventoryUIMgr->OnOpenUI();
  EXPECT_TRUE(IsShown(dot));
  DataManager::GetInstance().FeatureGateContainer->FeatureGateDic["MonthlyDungeon"] = false;
  Run(1.2);  // the list stands open all the while
  EXPECT_FALSE(IsShown(dot));
  MonthlyDungeonUIMgr->OnOpenUI();
  EXPECT_FALSE(MonthlyDungeonUIMgr.IsOpen());
}

TEST_F(QuiltAndErrandsTest, PartnersGoOnOneErrandAtATimeAndBringItBackOnce) {
  using enum MissionQuestState;
  Errands::OnCheckAndFirstDataSetting();
  Items::OnAddItemToInventory("Item_Partner_Piece_01", 30);
  const std::vector<std::string> bram{"Item_Partner_01"};
  EXPECT_FALSE(Errands::OnStart(0, {"Item_Partner_02"}));  // isn't there
  EXPECT_FALSE(Errands::OnStart(0, {}));
  EXPECT_TRUE(MissionQuestCheckSystem::CanStart(0));
  ASSERT_TRUE(Errands::OnStart(0, bram));
  EXPECT_FALSE(MissionQuestCheckSystem::CanStart(1));
  EXPECT_FALSE(Errands::OnStart(1, bram));  // is away
  EXPECT_FALSE(Errands::OnClaim(0));

  MissionQuestPlayRowData& row = GetData::PlayerContentData().MissionQuestPlayList[0];
  row.StartDateTime = GetDataRealTime.ServerDateTime.AddDays(-1);
  EXPECT_EQ(MissionQuestInfoSystem::GetState(0), Complete);
  EXPECT_TRUE(Errands::OnClaim(0));
  EXPECT_FALSE(Errands::OnClaim(0));
  EXPECT_EQ(MissionQuestInfoSystem::GetState(0), ClearedToday);
  EXPECT_FALSE(Errands::OnStart(0, bram));
  EXPECT_TRUE(Errands::OnStart(1, bram));

  for (int i = 0; i < 3; ++i) EXPECT_TRUE(Errands::OnReset(2));
  EXPECT_FALSE(Errands::OnReset(2));  // the free ones are used up

  EditTable<MissionQuestSTO> tables;
  tables->MissionQuestInfoList.resize(1);  // the place that he went out for is gone
  Errands::OnCheckAndFirstDataSetting();
  EXPECT_EQ(MissionQuestInfoSystem::GetPossiblePartners(0), bram);
}

TEST_F(QuiltAndErrandsTest, EachErrandHangsOnTheBoardOnce) {
  std::vector<MissionQuestPlayRowData>& rows = GetData::PlayerContentData().MissionQuestPlayList;
  for (int board = 0; board < 20; ++board) {
    rows.clear();
    GetData::PlayerContentData().MissionQuestDailyResetCount = 0;
    Errands::OnCheckAndFirstDataSetting();
    const std::string before = rows[0].OrderKey;
    EXPECT_TRUE(Errands::OnReset(0));
    EXPECT_NE(rows[0].OrderKey, before);
    std::set<std::string> different;
    for (const MissionQuestPlayRowData& row : rows) different.insert(row.OrderKey);
    EXPECT_EQ(different.size(), rows.size());
  }
}

TEST_F(QuiltAndErrandsTest, LookingAgainBringsNoOtherErrands) {
  Errands::OnCheckAndFirstDataSetting();
  std::vector<MissionQuestPlayRowData>& rows = GetData::PlayerContentData().MissionQuestPlayList;
  for (MissionQuestPlayRowData& row : rows) row.LastPlayDateInt = Period::Day.NumberOf() - 1;
  std::vector<std::string> first;
  for (int look = 0; look < 10; ++look) {
    Errands::OnCheckAndFirstDataSetting();
    std::vector<std::string> now;
    for (const MissionQuestPlayRowData& row : rows) now.push_back(row.OrderKey);
    if (look == 0) first = now;
    EXPECT_EQ(now, first);
  }
}

TEST_F(QuiltAndErrandsTest, AnErrandThatWasDrawnAnewStaysAfterAClaimOfAnEarlierDay) {
  Errands::OnCheckAndFirstDataSetting();
  MissionQuestPlayRowData& row = GetData::PlayerContentData().MissionQuestPlayList[0];
  row.LastPlayDateInt = Period::Day.NumberOf() - 1;
  row.StartDateTime = GetDataRealTime.ServerDateTime.AddDays(-1);
  ASSERT_TRUE(Errands::OnClaim(0));
  ASSERT_TRUE(Errands::OnReset(0));
  const std::string drawn = row.OrderKey;
  for (int look = 0; look < 10; ++look) {
    Errands::OnCheckAndFirstDataSetting();
    EXPECT_EQ(row.OrderKey, drawn);
  }
}

TEST_F(QuiltAndErrandsTest, MidnightPinsUpNewErrandsOnABoardThatIsOpen) {
  ContentInventoryUIMgr->OnOpenUI();
  TapOn("ContentInventoryUI/Content_Mission_Quest/Content_Button");
  std::string& errand = GetData::PlayerContentData().MissionQuestPlayList.at(0).OrderKey;
  errand.clear();
  Run(1.2);
  EXPECT_EQ(errand, "");
  GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddDays(1);
  Run(1.2);
  EXPECT_NE(errand, "");
}

TEST_F(QuiltAndErrandsTest, AClockThatIsSetBackBringsNoOtherDay) {
  Errands::OnCheckAndFirstDataSetting();
  Items::OnAddItemToInventory("Item_Partner_Piece_01", 30);
  const DateTime today = GetDataRealTime.ServerDateTime;
  GetDataRealTime.ServerDateTime = today.AddDays(1);
  for (const std::string& tile : MonthlyDungeonInfoSystem::GetBoard()) Quilt::OnClaimTileReward(tile);
  EXPECT_TRUE(MonsterHuntBossCheckSystem::CanChallenge());
  GetData::MonsterHuntPlayData().BossClearedTierLevel = 1;
  while (MonsterHuntBossRecordSystem::OnQuick()) continue;
  ASSERT_TRUE(Errands::OnStart(0, {"Item_Partner_01"}));
  GetData::PlayerContentData().MissionQuestPlayList[0].StartDateTime = today.AddDays(-1);

  GetDataRealTime.ServerDateTime = today;
  EXPECT_EQ(MonthlyDungeonInfoSystem::GetFreePlayCount(), 0);
  EXPECT_FALSE(MonsterHuntBossCheckSystem::CanChallenge());
  EXPECT_TRUE(Errands::OnClaim(0));
  EXPECT_FALSE(Errands::OnStart(0, {"Item_Partner_01"}));
}

}  // namespace
}  // namespace Tovalen

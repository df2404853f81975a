#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "data/GetData.h"
#include "data/records/ShopRecords.h"
#include "data/records/TitleRecords.h"
#include "engine/loop/DeviceClock.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "services/local/LocalServices.h"
#include "shop/GamePass.h"
#include "shop/PurchaseRecords.h"
#include "shop/ui/GamePassUI.h"

namespace Tovalen {
namespace {

const std::string Level = "Shop_Pass_Level_01", Monsters(GamePassInfoSystem::MonsterPass);

struct GamePassTest : GameFixture {
  void SetUp() override {
    Start();
    StartPlaying();
  }
  static void On(int year, int month, int day) {
    GetDataRealTime.ServerDateTime = DateTime::Of(year, month, day, 12);
    GamePassRecordSystem::OnEnsureWeeklyGamePassResetDate();
  }
  static size_t Due(const std::string& pass) { return Claim::GetDue(GamePassCheckSystem::Claims(pass)).size(); }
  static int64_t Diamonds() { return ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"); }
};

TEST_F(GamePassTest, WhoBuysItGetsTheBonusOfAllStepsBefore) {
  GetData::PlayerTitleData().Level = 199;
  EXPECT_EQ(Due(Level), 1);
  GetData::PlayerTitleData().Level = 200;
  EXPECT_EQ(Due(Level), 2);
  const int64_t before = Diamonds();
  const auto claimAll = [] { return Claim::RunAll(GamePassCheckSystem::Claims(Level)); };
  EXPECT_TRUE(claimAll());
  EXPECT_FALSE(claimAll());
  EXPECT_EQ(Diamonds() - before, InPack("Pack_Pass_Diamond_20"));
  EXPECT_FALSE(GamePassCheckSystem::IsPrevPassPurchase("Shop_Pass_Level_02"));
  PurchaseDataInfoSystem::SetAddPurchaseRecord(Level);
  EXPECT_TRUE(GamePassCheckSystem::IsPrevPassPurchase("Shop_Pass_Level_02"));
  EXPECT_TRUE(claimAll());
  EXPECT_EQ(Diamonds() - before, InPack("Pack_Pass_Diamond_20") + InPack("Pack_Pass_Diamond_100"));
}

TEST_F(GamePassTest, CountsOfAWeekBeginAnewOnMondayAlsoWhileTheyAreLookedAt) {
  On(2027, 1, 6);
  EXPECT_EQ(GetData::PlayerPurchaseData().WeeklyGamePassNextResetDate, 20270111);
  while (Due(Monsters) < 2) GamePassRecordSystem::OnSetMonsterKillPassCountPlus(50);
  GetData::PlayerTitleData().Level = 100;
  GamePassUIMgr->OnOpenUI();
  for (const std::string& pass : {Level, Monsters}) {
    GamePassRecordSystem::OnClaim(pass, pass + "_01", 0, {});
    GamePassRecordSystem::OnClaim(pass, pass + "_01", 0, {});
  }
  EXPECT_EQ(Due(Monsters), 1);  // films are watched one by one
  EXPECT_EQ(GetData::PlayerPurchaseData().GamePassClaimList.size(), 2);
  std::function<void(bool isWatched)> endFilm;
  Online().PlayFilm = [&endFilm](std::string_view, auto end) { endFilm = std::move(end); };
  GamePassRecordSystem::OnClaim(Monsters, Monsters + "_01", PaidColumn, {});
  GetDataRealTime.ServerDateTime = DateTime::Of(2027, 1, 11);
  Run(1.5);
  EXPECT_EQ(Due(Monsters), 0);
  const int64_t before = Diamonds();
  endFilm(true);
  Run(1);
  EXPECT_GT(Diamonds(), before);
  EXPECT_EQ(GetData::PlayerPurchaseData().GamePassClaimList.size(), 1);
  EXPECT_EQ(GetData::PlayerPurchaseData().WeeklyGamePassNextResetDate, 20270118);
}

TEST_F(GamePassTest, WhatAPassOfAWeekHasPaidForComesByLetter) {
  const std::string summons(GamePassInfoSystem::SummonPass);
  On(2027, 1, 6);
  while (Due(summons) < 1) GamePassRecordSystem::OnSetSummonCountPlus(1);
  PurchaseDataInfoSystem::SetAddPurchaseRecord(summons);
  ASSERT_EQ(Due(summons), 2);
  On(2027, 1, 11);
  const PostboxPostRowData& letter = GetData::PlayerTitleData().LocalPostboxUseList.back();
  EXPECT_EQ(letter.Titles, "Summoner's pass: rewards you left behind");
  const ItemAmounts paid = ItemPackSystem::GetItemPackList(
      ShopSTO::GetInstance().PassSectionInfoDic.at(summons + "_01").Reward_Item_Paid_Pack_Key);
  ASSERT_EQ(letter.ItemRewardList.size(), std::ranges::distance(paid));
  EXPECT_EQ(letter.ItemRewardList[0].Amount, paid.begin()->Amount);
}

// Whoever removed the ads has paid for all films, and mostly comes back when the new week has begun.
TEST_F(GamePassTest, WhoNeedsNoFilmsFindsTheBonusOfLastWeekInHisMail) {
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Ad_Pass", 1);
  while (Due(Monsters) < 2) GamePassRecordSystem::OnSetMonsterKillPassCountPlus(50);
  for (const int days : {6, 1}) {
    Restart();
    DeviceClock::Get().Shift(TimeSpan::FromDays(days));
    StartPlaying();
  }
  const std::vector<PostboxPostRowData>& letters = GetData::PlayerTitleData().LocalPostboxUseList;
  EXPECT_EQ(std::ranges::count(letters, "Hunter's pass: rewards you left behind", &PostboxPostRowData::Titles), 1);
}

}  // namespace
}  // namespace Tovalen

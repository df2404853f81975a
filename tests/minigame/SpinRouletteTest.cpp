#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/ContentRecords.h"
#include "data/records/EventRecords.h"
#include "data/tables/SpinSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "minigame/SpinRoulette.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/SpinRouletteUI.h"
#include "progress/Claim.h"
#include "progress/MenuEntries.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

EventData& Data() {
  return GetData::PlayerEventData();
}

int64_t Tickets() {
  return ItemInventoryRecordSystem::GetItemAmount("Item_Spin_Ticket");
}

void Wait(double seconds) {
  GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddSeconds(seconds);
}

class SpinRouletteTest : public PlayerFixture {
 protected:
  SpinRouletteTest() {
    ItemManager::GetInstance().OnInit();
    GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 1, 23, 50);
  }
  ~SpinRouletteTest() override { GetDataRealTime = {}; }
};

TEST_F(SpinRouletteTest, DrawsAsOftenAsTheHelpSays) {
  std::map<int, int> drawn;
  constexpr int draws = 100000;
  for (int i = 0; i < draws; ++i) ++drawn[SpinRoulettePlaySystem::GetOneRewardInfoPick()->Start_Angle];
  double sum = 0;
  for (const auto& [key, prize] : SpinSTO::GetInstance().SpinRouletteRewardInfoDic) sum += prize.Chance_Rate;
  for (const auto& [key, prize] : SpinSTO::GetInstance().SpinRouletteRewardInfoDic) {
    const double share = prize.Chance_Rate / sum, deviation = std::sqrt(draws * share * (1 - share));
    EXPECT_NEAR(drawn[prize.Start_Angle], draws * share, 5 * deviation) << key;
  }
}

TEST_F(SpinRouletteTest, TicketsPayFirstThenTheDayThenFilms) {
  const SpinRouletteInfo& info = SpinRouletteInfoSystem::GetCurrentSpinRouletteInfo();
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Spin_Ticket", 1);
  ASSERT_TRUE(SpinRoulettePlaySystem::OnPlay());
  EXPECT_EQ(Data().SpinRouletteChargePoint, info.Daily_Charge_Point_Max);
  EXPECT_EQ(SpinRouletteCheckSystem::GetWaitSeconds(), 0);  // a ticket needs no rest

  int free = 0;
  for (ItemInventoryRecordSystem::OnConsumeItem("Item_Spin_Ticket", Tickets()); Data().SpinRouletteChargePoint > 0;
       ++free) {
    ASSERT_TRUE(SpinRoulettePlaySystem::OnPlay());
    EXPECT_EQ(SpinRouletteCheckSystem::GetWaitSeconds(), info.Cool_Time_Seconds);
    ItemInventoryRecordSystem::OnAddItemToInventory("Item_Spin_Ticket", 1);
    EXPECT_FALSE(SpinRoulettePlaySystem::OnPlay());  // nor does it end one
    ItemInventoryRecordSystem::OnConsumeItem("Item_Spin_Ticket", Tickets());
    Wait(info.Cool_Time_Seconds);
  }
  EXPECT_EQ(free, info.Daily_Charge_Point_Max);
  EXPECT_FALSE(SpinRoulettePlaySystem::OnPlay());
  EXPECT_TRUE(SpinRouletteCheckSystem::IsNextSpinForFilm());
  EXPECT_FALSE(SpinRouletteCheckSystem::ShouldShowMainIconSpinRouletteNewIcon());
  SpinRouletteRecordSystem::OnFilmWatched();
  EXPECT_TRUE(SpinRoulettePlaySystem::OnPlay());
  EXPECT_EQ(Data().SpinRouletteAdPoint, info.Ad_Count - 1);
  EXPECT_EQ(Data().SpinRouletteBonusPoint, free + 2);

  GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 2);
  SpinRouletteRecordSystem::OnStartCheckDataAndCharge();
  EXPECT_EQ(Data().SpinRouletteChargePoint, info.Daily_Charge_Point_Max);  // in place of what was left
  EXPECT_EQ(Data().SpinRouletteAdPoint, info.Ad_Count);
  EXPECT_EQ(SpinRouletteCheckSystem::GetWaitSeconds(), 0);
}

// Needs of 10, 20, 30 and 40.
TEST_F(SpinRouletteTest, TheBonusBeginsAnewWithWhatIsLeftOver) {
  Data().SpinRouletteBonusPoint = 84;
  for (const auto& [left, isClaimed] : {std::pair{44, true}, {4, true}, {4, false}}) {
    EXPECT_EQ(Claim::IsPossibleEvenOne(SpinRouletteBonuses), isClaimed);
    EXPECT_EQ(isClaimed && Claim::RunAll(SpinRouletteBonuses), isClaimed);
    EXPECT_EQ(Data().SpinRouletteBonusPoint, left);
    EXPECT_EQ(Data().SpinRouletteBonusClearPoint, 0);
  }
  Data().SpinRouletteBonusPoint = 25;
  EXPECT_TRUE(Claim::RunAll(SpinRouletteBonuses));
  EXPECT_EQ(Data().SpinRouletteBonusPoint, 25);
  EXPECT_EQ(Data().SpinRouletteBonusClearPoint, 20);

  Data().SpinRouletteBonusClearPoint = 50;  // of a gauge that was longer then
  Data().SpinRouletteBonusPoint = 55;
  EXPECT_TRUE(Claim::RunAll(SpinRouletteBonuses));
  EXPECT_EQ(Data().SpinRouletteBonusPoint, 15);
  EXPECT_EQ(Data().SpinRouletteBonusClearPoint, 0);
}

class SpinRouletteUITest : public GameFixture {
 protected:
  SpinRouletteUITest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 3;
    Run(1);
    TapOn("MainIconUI/Button_Roulette/Button_Go");
    Run(0.3);
  }
  static int Turns() { return Data().SpinRouletteBonusPoint; }
  // All that the wheel can bring, in one number that grows with each prize.
  static int64_t Owned() {
    int64_t sum = 0;
    for (const auto& [key, prize] : SpinSTO::GetInstance().SpinRouletteRewardInfoDic) {
      sum += ItemInventoryRecordSystem::GetItemAmount(ItemPackSystem::GetFirstItemKey(prize.Reward_Item_Pack_Key));
    }
    return sum;
  }
  void EndRest() {
    Data().SpinRouletteLastPlayDateTime = {};
    Run(0.3);
  }
};

TEST_F(SpinRouletteUITest, ClosedAtAnyMomentThePrizeIsThere) {
  Data().SpinRouletteChargePoint = 100;
  for (const double moment : {0.0, 0.05, 0.9, 1.76, 2.1, 3.0, 5.0}) {
    EndRest();
    ItemInventoryRecordSystem::OnConsumeItem("Item_Spin_Ticket", Tickets());  // one may be won, and pay for the next
    const int64_t before = Owned();
    const int turns = Turns();
    TapOn("SpinRouletteUI/Button_Play");
    Run(moment);
    TapOn("SpinRouletteUI/Button_Close");
    Run(0.1);
    EXPECT_FALSE(IsShown("SpinRouletteUI"));
    EXPECT_GT(Owned(), before) << moment;
    EXPECT_EQ(Turns(), turns + 1);
    TapOn("MainIconUI/Button_Roulette/Button_Go");
    Run(0.3);
    EXPECT_FALSE(IsShown("SpinRouletteUI/Get_Prize"));
  }
}

TEST_F(SpinRouletteUITest, ThePrizeIsToldOnTheStallOrAtTheFootOfTheField) {
  Data().SpinRouletteChargePoint = 100;
  TapOn("SpinRouletteUI/Button_Play");
  EXPECT_TRUE(RunUntil([this] { return IsShown("SpinRouletteUI/Set_Winnings"); }));
  EXPECT_FALSE(IsShown("ToastGetItemUI"));
  EndRest();
  TapOn("SpinRouletteUI/Button_Play");
  Run(0.1);
  TapOn("SpinRouletteUI/Button_Close");
  EXPECT_TRUE(IsShown("ToastGetItemUI"));
}

TEST_F(SpinRouletteUITest, BonusGiftsAreSeenFromTheField) {
  const auto seen = [] {
    AlarmManager::OnCheck(NewIconObjectEnum::MainIconSpinRoulette);
    return MenuEntrySystem::MarkOf("Button_Roulette");
  };
  EXPECT_EQ(seen(), DotFor::Chance);
  Data().SpinRouletteBonusPoint = 10;
  EXPECT_EQ(seen(), DotFor::Gift);
}

TEST_F(SpinRouletteUITest, AKillTakesNothingBack) {
  TapOn("SpinRouletteUI/Button_Play");
  Run(0.1);
  const int64_t owned = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
  const int left = Data().SpinRouletteChargePoint;
  Kill();
  StartPlaying();
  EXPECT_EQ(Turns(), 1);
  EXPECT_EQ(Data().SpinRouletteChargePoint, left);
  EXPECT_GE(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), owned);
}

TEST_F(SpinRouletteUITest, AFilmThatBreaksOffCostsNothing) {
  Data().SpinRouletteChargePoint = 0;
  Online().Faults = {{.Call = "ShowAd", .Error = ServiceError::ServiceUnavailable}};
  TapOn("SpinRouletteUI/Button_Play");
  Run(2);
  EXPECT_EQ(Turns(), 0);
  EXPECT_EQ(Data().SpinRouletteAdPoint, 2);
  TapOn("SpinRouletteUI/Button_Play");  // and the next one can be watched at once
  EXPECT_TRUE(RunUntil([] { return Turns() == 1; }));
  EXPECT_EQ(Data().SpinRouletteAdPoint, 1);
  EXPECT_EQ(Data().SpinRouletteChargePoint, 0);
}

TEST_F(SpinRouletteUITest, MidnightBringsNewTurnsToTheOpenWheel) {
  Data().SpinRouletteChargePoint = 2;
  TapOn("SpinRouletteUI/Button_Play");
  Run(0.2);
  EXPECT_EQ(TextAt("SpinRouletteUI/Set_Current_Point_Or_Remain").substr(1), "/5");
  GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddSeconds(24 * 60 * 60);
  Run(6);
  EXPECT_TRUE(IsShown("SpinRouletteUI/Get_Play"));
  EXPECT_EQ(Data().SpinRouletteChargePoint, 5);
}

// A game of its own, as all others use it.
TEST_F(SpinRouletteUITest, AutomaticPlayEndsWhenNothingIsLeftToPayWith) {
  int paid = 100, shown = 0, rests = 0;
  GameShow show{{.Play =
                     [&](ItemAmounts& won) {
                       won = {"Item_Diamond", 1};
                       return paid > 0 && paid-- > 0;
                     },
                 .Show =
                     [&] {
                       ++shown;
                       return Routine();
                     },
                 .Rest = [&] { ++rests; }}};
  show.SetAuto(true);
  EXPECT_FALSE(show.IsRunning());  // the first play is the player's
  show.Start();
  EXPECT_TRUE(RunUntil([&] { return !show.IsRunning(); }, 120));
  EXPECT_EQ(paid, 0);
  EXPECT_EQ(shown, 100);
  EXPECT_EQ(rests, 100);
  EXPECT_FALSE(show.IsAuto());
  paid = 4;
  show.SetAuto(true);
  show.Start();
  Alert::ItemInfo::Key("Item_Diamond");
  Run(3);
  EXPECT_EQ(paid, 3) << "unseen";
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnUseStack();
  Run(0.5);
  EXPECT_EQ(paid, 2);
  show.Start();  // before the next one comes by itself
  EXPECT_EQ(paid, 1);
  paid = 2;
  show.Hurry();
  EXPECT_TRUE(show.IsAuto());
  show.Cancel();
  Run(3);
  EXPECT_EQ(paid, 1);
}

Routine Jump(int* landed) {
  co_await RealSeconds(1);
  ++*landed;
}

Routine ShowJump(GameShow* show, int* landed) {
  co_await show->Part(Jump(landed));
}

TEST_F(SpinRouletteUITest, WhoeverHurriesSeesNoRestOfTheLastShow) {
  int landed = 0;
  GameShow show{
      {.Play = [](ItemAmounts&) { return true; }, .Show = [&] { return ShowJump(&show, &landed); }, .Rest = [] {}}};
  show.Start();
  Run(0.5);
  show.Hurry();
  Run(0.9);
  EXPECT_EQ(landed, 0);
  Run(0.2);
  EXPECT_EQ(landed, 1);
}

}  // namespace
}  // namespace Tovalen

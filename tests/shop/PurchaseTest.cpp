#include "GameFixture.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "engine/loop/DeviceClock.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "server/Grants.h"
#include "services/DocumentStore.h"
#include "services/PlayerService.h"
#include "services/local/LocalServices.h"
#include "shop/Purchase.h"
#include "shop/ui/GamePassUI.h"

namespace Tovalen {
namespace {

using Payment = LocalServer::Payment;

constexpr std::string_view Pack = "Shop_Package_First_Steps";  // among its goods are 50 mileage

struct PurchaseTest : GameFixture {
  void Play(Payment how = Payment::Now) {
    StartPlaying();
    Run(2);
    Online().AskToPay = [how](std::string_view, auto end) { end(how); };
  }
  static int64_t Mileage() { return ItemInventoryRecordSystem::GetItemAmount("Item_Mileage"); }
  static int64_t OfPack() { return InPack("Pack_Mileage_50", "Item_Mileage"); }
  static void Buy(std::string_view key) { PurchaseManager::GetInstance().OnPurchase(key); }
  void ExpectNothingOpen() {
    EXPECT_EQ(Online().Data.Text("SELECT id FROM given WHERE NOT confirmed", {}), std::nullopt);
    EXPECT_EQ(Online().Data.Text("SELECT id FROM payment WHERE NOT finished", {}), std::nullopt);
  }
};

// The game is killed so many seconds after the purchase began, and a call has failed in its own way.
TEST_F(PurchaseTest, WhatWasPaidComesOnceWhateverBreaksOff) {
  struct Case {
    std::string Name;
    std::vector<Fault> Faults;
    double SecondsToTheKill;
  };
  std::vector<Case> cases{
      {"the store's answer got lost", {{.Call = "Buy", .IsAnswerLost = true}}, 5},
      {"the store told it twice", {{.Call = "Buy", .IsRepeated = true}}, 5},
      {"the receipt couldn't be checked", {{.Call = "RedeemReceipt", .Error = 1123}}, 5},
      {"the grant got lost", {{.Call = "RedeemReceipt", .IsAnswerLost = true}}, 5},
      {"the servers took no save", {{.Call = "UpdateUserData", .Use = 0, .IsLost = true}}, 5},
      {"the service wasn't told", {{.Call = "ConfirmGrant", .IsLost = true}}, 5},
      {"the service's answer got lost", {{.Call = "ConfirmGrant", .IsAnswerLost = true}}, 5},
      {"the store wasn't told", {{.Call = "Finish", .IsLost = true}}, 5},
  };
  for (const double seconds : {0.1, 0.14, 0.17, 0.2, 0.24, 0.5, 1., 1.1, 1.2, 1.4, 3.}) {
    cases.push_back({"killed", {}, seconds});
  }
  for (const Case& test : cases) {
    SCOPED_TRACE(test.Name + " " + std::to_string(test.SecondsToTheKill));
    Forget();
    Play();
    Online().Faults = test.Faults;
    Buy(Pack);
    Run(test.SecondsToTheKill);
    for (int start = 0; start < 2; ++start) {
      Kill();
      StartPlaying();
      Run(5);
      EXPECT_EQ(Mileage(), OfPack());
    }
    ExpectNothingOpen();
  }
}

TEST_F(PurchaseTest, EachEndOfAPaymentIsToldAndLeavesTheScreenFree) {
  struct Case {
    std::string Name;
    Payment How;
    std::vector<Fault> Faults;
    std::string Notice;
    int64_t Mileage;
  };
  const std::string server = "Lang_Default_Server_Error", system = "Lang_Purchase_System_";
  for (const Case& test : std::vector<Case>{
           {"cancelled", Payment::None, {}, "", 0},
           {"deferred", Payment::Later, {}, system + "Later", 0},
           {"refused", Payment::Now, {{.Call = "Buy", .Error = 7}}, system + "Purchase_Failed", 0},
           {"not noted", Payment::Now, {{.Call = "NoteOrder", .Error = 1123}}, server, 0},
           {"not checked", Payment::Now, {{.Call = "RedeemReceipt", .Error = 1123}}, system + "Later", 0},
           {"paid", Payment::Now, {}, "", OfPack()},
       }) {
    SCOPED_TRACE(test.Name);
    Forget();
    Play(test.How);
    Online().Faults = test.Faults;
    Buy(Pack);
    Buy("Shop_Package_Summoner");  // not while the other one is being paid
    Run(1);
    if (!test.Notice.empty()) {
      EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key(test.Notice));
    }
    EXPECT_FALSE(IsShown("ServerLoadingUI"));
    EXPECT_EQ(Mileage(), test.Mileage);
  }
}

TEST_F(PurchaseTest, WhatIsPaidLaterComesToWhoeverOrderedItWhereHeDid) {
  Start();
  Play(Payment::Later);
  Buy(Pack);
  Run(1);
  Kill();
  StartPlaying();  // not paid yet; it comes while the game runs
  Run(10);
  EXPECT_EQ(Mileage(), 0);
  Run(30);
  EXPECT_EQ(Mileage(), OfPack());

  Online().AskToPay = [](std::string_view, auto end) { end(Payment::Later); };
  Buy(Pack);
  Run(1);
  Kill();
  DeviceClock::Get().Shift(TimeSpan::FromDays(-1));  // that is no reason to wait a day
  StartPlaying();
  Run(40);
  EXPECT_EQ(Mileage(), 2 * OfPack());

  // Paid, and met by the store while somebody else or on another server of the game is played.
  for (const bool isSomebodyElse : {false, true}) {
    const int64_t before = Mileage();
    Online().AskToPay = [](std::string_view, auto end) { end(Payment::Now); };
    Online().Faults = {{.Call = "RedeemReceipt", .IsLost = true}};
    Buy("Shop_Package_Miner");
    Run(1);
    const std::string me = Online().PlayerId;
    const int home = DataManager::GetInstance().UseServerNo;
    if (isSomebodyElse) Online().PlayerId = "Somebody";
    if (!isSomebodyElse) DataManager::GetInstance().UseServerNo = home + 1;
    PurchaseManager::GetInstance().OnStartPlay();
    Run(0.5);
    EXPECT_EQ(Mileage(), before);
    Online().PlayerId = me;
    DataManager::GetInstance().UseServerNo = home;
    Kill();
    StartPlaying();
    Run(5);
    EXPECT_EQ(Mileage(), before + InPack("Pack_Mileage_250", "Item_Mileage"));
    ExpectNothingOpen();
  }
}

// Also after a restart.
TEST_F(PurchaseTest, NobodyPaysTwiceWhileTheFirstPaymentIsOnItsWay) {
  Start();
  Play(Payment::Later);
  GamePassUIMgr->OnOpenUI();
  const std::string buy = "GamePassUI/Button_Purchase", notice = "FlowNoticeUI/Set_Notice";
  const auto payments = [&] { return Online().Data.Text("SELECT count(*) FROM payment", {}).value_or(""); };
  TapOn(buy);
  Run(1);
  TapOn(buy);
  Run(1);
  EXPECT_EQ(TextAt(notice), GetWord::Key("Lang_Purchase_System_Later"));
  EXPECT_EQ(payments(), "1");
  EXPECT_TRUE(IsShown(buy));
  const std::string thanks = GetWord::Key("Lang_Item_Shop_Game_Pass_System_Purchase_Complete");
  EXPECT_TRUE(RunUntil([&] { return TextAt(notice) == thanks; }, 25));
  EXPECT_FALSE(IsShown(buy));

  Buy(Pack);
  Run(1);
  Kill();
  Online().AskToPay = [](std::string_view, auto end) { end(Payment::Now); };
  Online().Faults = {{.Call = "GetOpenOrders", .Use = 0, .Error = 7}};
  StartPlaying();
  Run(2);
  Buy(Pack);  // the store doesn't say what is open
  Run(1);
  Online().Faults.clear();
  Buy(Pack);
  Run(1);
  EXPECT_EQ(payments(), "2");
  Run(25);
  EXPECT_EQ(Mileage(), OfPack());
}

// A second device began with the copy from before the purchase, and takes the account over while the first one is saving.
TEST_F(PurchaseTest, WhatAnotherDeviceDoesNotKnowStaysOpenForIt) {
  for (const bool isAnswered : {true, false}) {
    SCOPED_TRACE(isAnswered);
    Forget();
    Online().Faults = {{.Call = "ListenDocument", .Use = 0, .IsLost = true}};
    Play();
    const auto uploads = [&] { return std::ranges::count(Online().CallLog, "UpdateUserData PlayerData@1"); };
    Buy(Pack);
    ASSERT_TRUE(RunUntil([&] { return Mileage() == OfPack(); }));
    ASSERT_TRUE(RunUntil([&, before = uploads()] { return uploads() > before; }));
    if (!isAnswered) Online().Faults.push_back({.Call = "GetDocument", .Error = 1123});
    Online().Documents.Set("UserLogin", GetData::UserInfo().PlayfabId, R"({"AuthKey": "of the second"})");
    Run(15);
    EXPECT_TRUE(Online().Data.Text("SELECT id FROM given WHERE NOT confirmed", {}));
    EXPECT_TRUE(Online().Data.Text("SELECT id FROM payment WHERE NOT finished", {}));
  }
}

TEST_F(PurchaseTest, WhatTheTablesNoLongerHaveStaysOpen) {
  Start();
  Play();
  const Grant gone{"Paid", "Purchase", R"({"ProductId": "gone", "ShopKey": "Shop_Package_Gone"})"};
  EXPECT_FALSE(Grants::Take(gone));
  EXPECT_FALSE(Grants::IsTaken(gone.Id));
  const Grant known{"Paid", "Purchase", R"({"ProductId": "tovalen.shop_first_steps"})"};  // that nobody noted
  EXPECT_TRUE(Grants::Take(known));
  EXPECT_EQ(Mileage(), OfPack());
  // From a phone of the other kind, by a game that asks for more than was paid.
  const std::string greedy = R"({"ProductId": "com.tovalen.shop_first_steps", "ShopKey": "Shop_Package_Summoner"})";
  EXPECT_TRUE(Grants::Take({"Cheap", "Purchase", greedy}));
  EXPECT_EQ(Mileage(), 2 * OfPack());
}

}  // namespace
}  // namespace Tovalen

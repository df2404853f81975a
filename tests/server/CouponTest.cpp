#include "GameFixture.h"
#include "common/words/GetWord.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "server/Coupon.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

TEST_F(GameFixture, ACouponPaysOnce) {
  Start();
  StartPlaying();
  Online().Publish(R"({"Documents": {"Coupon": {
    "Hello": {"ItemId": "Greeting", "DisplayName": "Item_Diamond,30/Item_Soul_Stone, 5/"},
    "Again": {"ItemId": "Greeting", "DisplayName": "Item_Diamond,30"},
    "Nothing": {"ItemId": "Empty", "DisplayName": "?"},
    "Mistyped": {"ItemId": "Half", "DisplayName": "Item_Diamond,30/Item_Soul_Stone,1.000"}}}})");

  struct Case {
    std::string Code;
    int64_t Diamonds;  // that it brings
    std::string Notice;
  };
  const std::string system = "Lang_Playfab_Coupon_System_";
  for (const Case& one :
       {Case{" GoodNight ", InPack("Pack_Coupon_Good_Night"), "Use_Success"}, Case{"goodnight", 0, "Error_Already"},
        Case{"hello", 0, "Error_Not_Found"}, Case{"Hello", 30, "Use_Success"}, Case{"Hello", 0, "Error_Already"},
        Case{"Again", 0, "Already_Use"}, Case{"Nothing", 0, "Error_Later"}, Case{"Mistyped", 0, "Error_Later"}}) {
    const int64_t before = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
    CouponSystem::OnUseCoupon(one.Code);
    Run(0.2);
    EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond") - before, one.Diamonds) << one.Code;
    EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key(system + one.Notice)) << one.Code;
  }
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Soul_Stone"), 5);
}

// The game is killed so many seconds after the code was sent, and a call has failed in its own way.
TEST_F(GameFixture, WhatTheServersGiveComesOnceWhateverBreaksOff) {
  struct Case {
    std::string Name;
    std::vector<Fault> Faults;
    double SecondsToTheKill;
  };
  std::vector<Case> cases{
      {"the answer got lost", {{.Call = "RedeemCoupon", .IsAnswerLost = true}}, 62},
      {"the answer came too late", {{.Call = "RedeemCoupon", .Delay = 70}}, 75},
      {"the servers took no save", {{.Call = "UpdateUserData", .Use = 0, .IsLost = true}}, 5},
      {"the confirmation got lost", {{.Call = "ConfirmGrant", .IsLost = true}}, 5},
      {"the confirmation's answer got lost", {{.Call = "ConfirmGrant", .IsAnswerLost = true}}, 5},
  };
  for (const double seconds : {0., 0.04, 0.5, 1., 1.1, 1.2, 1.4, 3.}) cases.push_back({"killed", {}, seconds});
  for (const Case& test : cases) {
    SCOPED_TRACE(test.Name + " " + std::to_string(test.SecondsToTheKill));
    Forget();
    StartPlaying();
    Run(2);
    Online().Publish(R"({"Documents": {"Coupon": {"Hello": {"ItemId": "A", "DisplayName": "Item_Mithril,30"}}}})");
    Online().Faults = test.Faults;
    CouponSystem::OnUseCoupon("Hello");
    Run(test.SecondsToTheKill);
    for (int start = 0; start < 2; ++start) {
      Kill();
      StartPlaying();
      Run(5);
      EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Mithril"), 30);
    }
    EXPECT_EQ(Online().Data.Text("SELECT id FROM given WHERE NOT confirmed", {}), std::nullopt);
  }
}

}  // namespace
}  // namespace Tovalen

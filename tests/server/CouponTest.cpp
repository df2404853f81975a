#include "GameFixture.h"
#include "common/words/GetWord.h"
#include "item/ItemInventory.h"
#include "server/Coupon.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

TEST_F(GameFixture, ACouponPaysOnce) {
  Start();
  StartPlaying();
  Online().Publish(R"({"Documents": {"Coupon": {
    "Hello": {"ItemId": "Greeting", "DisplayName": "Item_Diamond,30/oops/Item_Soul_Stone,5/"},
    "Again": {"ItemId": "Greeting", "DisplayName": "Item_Diamond,30"},
    "Nothing": {"ItemId": "Empty", "DisplayName": "?"}}}})");

  struct Case {
    std::string Code;
    int64_t Diamonds;  // that it brings
    std::string Notice;
  };
  const std::string system = "Lang_Playfab_Coupon_System_";
  for (const Case& one :
       {Case{" GoodNight ", 300, "Use_Success"}, Case{"goodnight", 0, "Error_Already"},
        Case{"hello", 0, "Error_Not_Found"}, Case{"Hello", 30, "Use_Success"}, Case{"Hello", 0, "Error_Already"},
        Case{"Again", 0, "Already_Use"}, Case{"Nothing", 0, "Error_Later"}}) {
    const int64_t before = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
    CouponSystem::OnUseCoupon(one.Code);
    Run(0.2);
    EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond") - before, one.Diamonds) << one.Code;
    EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key(system + one.Notice)) << one.Code;
  }
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Soul_Stone"), 5);
}

}  // namespace
}  // namespace Tovalen

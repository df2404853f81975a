#include "GameFixture.h"
#include "common/ui/kit/Slots.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"

namespace Tovalen {
namespace {

TEST_F(GameFixture, PricesAndQuestsShowWhatThePlayerHas) {
  Start();
  StartPlaying();
  Object& screen = *FindOnScreen("GoodsUI");
  Object& button = MakeSlot("PriceButton", screen);
  const int64_t owned = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
  const Kit::Price price{"Item_Diamond", owned + 5};
  const auto colour = [&] {
    Kit::Fill(button, price);
    return button.Find("Set_Price")->Get<Text>()->GetColor();
  };
  const Color tooHigh = colour();
  EXPECT_FALSE(Kit::CanPay(price));
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Diamond", 5);
  EXPECT_NE(colour(), tooHigh);
  EXPECT_TRUE(Kit::CanPay(price));

  Object& row = MakeSlot("QuestRow", screen);
  const auto canClaim = [&](int64_t now, bool isClaimed) {
    Kit::Fill(row,
              Kit::Quest{.Title = "Hunt", .Now = now, .Goal = 30, .Reward = {.Picture = "💎", .IsClaimed = isClaimed}});
    return row.Find("Claim_Button")->Get<Button>()->Interactable;
  };
  EXPECT_FALSE(canClaim(29, false));
  EXPECT_TRUE(canClaim(31, false));
  EXPECT_FALSE(canClaim(30, true));
}

}  // namespace
}  // namespace Tovalen

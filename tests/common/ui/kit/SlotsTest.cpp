#include "GameFixture.h"
#include "common/ui/kit/Slots.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/Price.h"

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
  EXPECT_FALSE(Price::CanPay(ItemAmounts(price)));
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Diamond", 5);
  EXPECT_NE(colour(), tooHigh);
  EXPECT_TRUE(Price::CanPay(ItemAmounts(price)));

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

// A part that is missing in the layout throws.
TEST_F(GameFixture, EverySharedSlotHasRoomForItsContents) {
  Start();
  StartPlaying();
  Object& screen = *FindOnScreen("GoodsUI");
  const Kit::Item item{.Picture = "💎", .Grade = 4, .Amount = "3", .Stars = 7};
  Kit::Fill(MakeSlot("ItemSlot", screen), item);
  Kit::Fill(MakeSlot("RankingRow", screen), Kit::Ranked{.Rank = 2, .Name = "Eldra", .Portrait = item, .IsOwn = true});
  Kit::Fill(MakeSlot("MailRow", screen), Kit::Mail{.Title = "A gift", .Gift = item});
  Kit::Fill(MakeSlot("DayCell", screen), Kit::Day{.Name = "Day 1", .State = Kit::Day::Today});
  Kit::Fill(MakeSlot("StatRow", screen), Kit::Stat{.Name = "Attack", .Before = "1", .After = "2"});
  Object& bar = MakeSlot("MilestoneBar", screen);
  Kit::Fill(bar, 3, {{1, "Day 1", item}, {3, "Day 3", item}, {7, "Day 7", item}});
  EXPECT_EQ(bar.Find("Slot_Content_Milestones")->ChildCount(), 3u);
}

}  // namespace
}  // namespace Tovalen

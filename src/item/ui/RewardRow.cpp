#include "item/ui/RewardRow.h"

#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/Price.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

void RewardRow::Make(Object& parent, float size) {
  slots.Make(
      "ItemSlot", parent,
      [this, size](UIBase& slot) {
        UIRect::Of(slot.GetObject())->SetSize({size, size});
        slot.GetObject().Find("Item_Button")->Get<Button>()->Click.Add(&slot, [this, &slot] {
          const size_t index = static_cast<size_t>(std::ranges::find(slots.Slots(), &slot) - slots.Slots().begin());
          Alert::ItemInfo::Key(slots.Rows()[index].ItemKey);
        });
      },
      [](UIBase& slot, const Reward& reward) {
        Kit::Item shown = Kit::ItemOf(reward.ItemKey, reward.Amount);
        shown.IsClaimed = reward.IsClaimed;
        const int64_t have = ItemInventoryRecordSystem::GetItemAmount(reward.ItemKey);
        if (reward.IsPrice && have < reward.Amount) {
          shown.Amount = GetWord::ShortNumberNoDot(have) + "/" + Price::Amount(reward.ItemKey, reward.Amount);
        }
        Kit::Fill(slot.GetObject(), shown);
      });
}

void RewardRow::Show(const std::vector<ItemInventoryData>& items, bool isClaimed) {
  std::vector<Reward> rewards;
  for (const ItemInventoryData& item : items) rewards.push_back({item.ItemKey, item.Amount, isClaimed});
  slots.Show(std::move(rewards));
}

void RewardRow::ShowPrice(const std::vector<ItemInventoryData>& price) {
  std::vector<Reward> goods;
  for (const ItemInventoryData& item : price) {
    goods.push_back({.ItemKey = item.ItemKey, .Amount = item.Amount, .IsPrice = true});
  }
  slots.Show(std::move(goods));
}

}  // namespace Tovalen

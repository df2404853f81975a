#include "progress/ui/ClaimView.h"

#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

ItemInventoryStruct ClaimView::FirstReward(const ClaimTrack& track, const ClaimStep& step, size_t column) {
  if (!track.GetReward) {
    const ItemInventoryData item = ItemPackSystem::GetFirstItemData(step.PackKeys[column]);
    return {item.ItemKey, item.Amount};
  }
  const ItemAmounts reward = track.GetReward(step);
  return reward.empty() ? ItemInventoryStruct() : *reward.begin();
}

Kit::Item ClaimView::RewardOf(const ClaimTrack& track, const ClaimStep& step, size_t column) {
  const ItemInventoryStruct first = FirstReward(track, step, column);
  const ClaimState state = Claim::StateOf(track, step, column);
  Kit::Item item = Kit::ItemOf(first.ItemKey, first.Amount);
  item.IsClaimed = state == ClaimState::Claimed;
  item.CanClaim = state == ClaimState::Possible || state == ClaimState::ForFilm;
  item.IsKept = state == ClaimState::Closed;
  return item;
}

Kit::Item ClaimView::MilestoneOf(const ClaimTrack& track, const ClaimStep& step) {
  Kit::Item item = RewardOf(track, step);
  item.IsChosen = item.CanClaim;
  return item;
}

void ClaimView::ShowBar(Object& bar, const ClaimTrack& track, const Action& afterClaim, Touch touch) {
  const std::vector<ClaimStep> steps = track.GetSteps();
  std::vector<Kit::Milestone> milestones;
  for (const ClaimStep& step : steps) {
    milestones.push_back({step.Goal, FormatNumber(step.Goal, "#,##0"), MilestoneOf(track, step)});
  }
  Kit::Fill(bar, steps.empty() ? 0 : steps.front().Count, milestones);
  Object& cells = *bar.Find("Slot_Content_Milestones");
  for (size_t i = 0; i < steps.size(); ++i) {
    const auto claim = [track, afterClaim, touch, key = steps[i].Key, item = FirstReward(track, steps[i], 0).ItemKey] {
      const bool isDue = touch == Touch::Anywhere ? Claim::IsPossibleEvenOne(track) : Claim::IsPossible(track, key);
      if (!isDue) return Alert::ItemInfo::Key(item);
      if (Claim::RunAll(track)) afterClaim();
    };
    cells.Child(i).Find("Item_Button")->Get<Button>()->Click.Replace({&bar, claim});
  }
}

}  // namespace Tovalen

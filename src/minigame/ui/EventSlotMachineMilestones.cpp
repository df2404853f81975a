#include "minigame/ui/EventSlotMachineMilestones.h"

#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "minigame/EventSlotMachine.h"

namespace Tovalen {
namespace {

enum Column : uint8_t { Free, Paid };  // of the track

constexpr float RewardSize = 114, LockedAlpha = 0.45f;

bool IsReached(const ClaimStep& step) {
  return step.Count >= step.Goal;
}

}  // namespace

void EventSlotMachineMilestoneSlotUIEntity::OnInit(const Action& afterClaim) {
  rewards[Free].Make(SlotContentOf(SlotContentEnum::Slot_Content_Free_Reward), RewardSize);
  rewards[Paid].Make(SlotContentOf(SlotContentEnum::Slot_Content_Paid_Reward), RewardSize);
  const auto claim = [this, afterClaim](Column column) {
    if (Claim::Run(SlotMachineMilestones, std::string(Key), column)) afterClaim();
  };
  ButtonOf(ButtonEnum::Button_Free_Claim).Click.Add(this, [claim] { claim(Free); });
  ButtonOf(ButtonEnum::Button_Paid_Claim).Click.Add(this, [claim] { claim(Paid); });
}

void EventSlotMachineMilestoneSlotUIEntity::OnUpdateUI(const Milestone& milestone) {
  const ClaimStep& step = milestone.Step;
  Key = step.Key;
  TextOf(TextEnum::Set_Day).SetText(FormatNumber(step.Goal, "#,##0"));
  ObjectOf(GetObjectEnum::Get_Reached).SetActive(IsReached(step));
  ObjectOf(GetObjectEnum::Get_Grown_Above).SetActive(IsReached(step));
  ObjectOf(GetObjectEnum::Get_Grown_Below).SetActive(milestone.IsNextReached);

  for (const Column column : {Free, Paid}) {
    rewards[column].Show(ItemPackSystem::GetItemPackList(step.PackKeys[column]));
    const ClaimState state = Claim::StateOf(SlotMachineMilestones, step, column);
    const bool isDue = state == ClaimState::Possible;
    const bool isFree = column == Free;
    ObjectOf(isFree ? GetObjectEnum::Get_Possible_Free_Layer : GetObjectEnum::Get_Possible_Paid_Layer).SetActive(isDue);
    ObjectOf(isFree ? GetObjectEnum::Get_Claimed_Free_Layer : GetObjectEnum::Get_Claimed_Paid_Layer)
        .SetActive(state == ClaimState::Claimed);
    ButtonOf(isFree ? ButtonEnum::Button_Free_Claim : ButtonEnum::Button_Paid_Claim).GetObject().SetActive(isDue);
  }
  const bool hasPass = EventSlotMachineCheckSystem::HasPass();
  ObjectOf(GetObjectEnum::Get_Lock_Paid_Layer).SetActive(!hasPass);
  UIRect::Of(SlotContentOf(SlotContentEnum::Slot_Content_Paid_Reward))->Alpha = hasPass ? 1 : LockedAlpha;
}

void EventSlotMachineMilestones::Make(Object& list, const Action& afterClaim) {
  view = list.Get<ScrollList>();
  rows.Make(
      "EventSlotMachineMilestoneSlotUI", list,
      [afterClaim](EventSlotMachineMilestoneSlotUIEntity& slot) { slot.OnInit(afterClaim); },
      [](EventSlotMachineMilestoneSlotUIEntity& slot, const auto& milestone) { slot.OnUpdateUI(milestone); });
}

void EventSlotMachineMilestones::Show() {
  std::vector<EventSlotMachineMilestoneSlotUIEntity::Milestone> milestones;
  for (ClaimStep& step : SlotMachineMilestones.GetSteps()) {
    if (!milestones.empty()) milestones.back().IsNextReached = IsReached(step);
    milestones.push_back({.Step = std::move(step)});
  }
  rows.Show(std::move(milestones));
}

void EventSlotMachineMilestones::ScrollToNext() {
  const auto& all = rows.Rows();
  const std::vector<Claim::Due> due = Claim::GetDue(SlotMachineMilestones);
  const auto next = std::ranges::find_if(all, [&due](const auto& milestone) {
    return due.empty() ? !IsReached(milestone.Step) : milestone.Step.Key == due.front().Step.Key;
  });
  view->ScrollToRow(next == all.end() ? 0 : static_cast<int>(next - all.begin()));
}

}  // namespace Tovalen

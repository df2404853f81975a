// What a track pays, on a screen. Whether it can be claimed, was claimed or waits for a pass shows by itself.
//
//   Kit::Fill(*slot.GetObject().Find("Slot_Paid"), ClaimView::RewardOf(WorldBossPass, step, PaidColumn));
//   ClaimView::ShowBar(*GetObject().Find("Slot_Bonus"), SlotMachineGauge, {this, &SlotMachineUIManager::OnRefreshUI});
#pragma once

#include "common/ui/kit/Slots.h"
#include "progress/Claim.h"

namespace Tovalen {

struct ClaimView {
  static ItemInventoryStruct FirstReward(const ClaimTrack& track, const ClaimStep& step, size_t column = 0);
  static Kit::Item RewardOf(const ClaimTrack& track, const ClaimStep& step, size_t column = 0);
  static Kit::Item MilestoneOf(const ClaimTrack& track, const ClaimStep& step);  // shines while it can be claimed

  // A "MilestoneBar" with the steps of a track. A touch claims all that is due; else it tells what there is to win.
  enum class Touch : uint8_t { Anywhere, OnOneThatIsDue };  // to claim
  static void ShowBar(Object& bar, const ClaimTrack& track, const Action& afterClaim, Touch touch = Touch::Anywhere);
};

}  // namespace Tovalen

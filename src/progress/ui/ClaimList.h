// The goals of a track below each other: what each one asks, how far the player is, what it pays, and the button that claims it.
// A touch on the reward tells what it is.
//
//   ClaimList goals;
//   goals.Make(SlotContentOf(SlotContentEnum::Slot_Content_Goals), &WordsOf, {this, &HarvestUIManager::OnRefreshUI});
//   goals.Show(HarvestGoals, HarvestGoals.GetSteps());
#pragma once

#include "common/ui/SlotList.h"
#include "engine/LiveText.h"
#include "progress/Claim.h"

namespace Tovalen {

struct ClaimWords {
  LiveText Title;
  std::string Number = {};  // in the corner of the reward
};

class ClaimList {
 public:
  void Make(Object& parent, std::function<ClaimWords(const ClaimStep& step)> wordsOf, const Action& afterClaim);
  void Show(const ClaimTrack& track, const std::vector<ClaimStep>& steps);  // in this order
  void Refresh() { rows.Refresh(); }  // each in its place

 private:
  class Row : public UIBase {
   public:
    std::string StepKey;
  };
  void Fill(Row& row, const std::string& stepKey) const;

  std::function<ClaimWords(const ClaimStep& step)> wordsOf;
  ClaimTrack claims;
  SlotList<Row, std::string> rows;
};

}  // namespace Tovalen

// What the bakes of a season bring: on the left for everybody, on the right for the pass, and between them the gauge that
// grows with each bake. It fills a <list template="EventSlotMachineMilestoneSlotUI" cell="200"/>.
#pragma once

#include "common/ui/SlotList.h"
#include "item/ui/RewardRow.h"
#include "progress/Claim.h"

namespace Tovalen {

class EventSlotMachineMilestoneSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Free_Claim, Button_Paid_Claim)
  WIDGETS(TextEnum, Set_Day)
  WIDGETS(SlotContentEnum, Slot_Content_Free_Reward, Slot_Content_Paid_Reward)
  WIDGETS(GetObjectEnum, Get_Reached, Get_Grown_Above, Get_Grown_Below, Get_Possible_Free_Layer,
          Get_Possible_Paid_Layer, Get_Claimed_Free_Layer, Get_Claimed_Paid_Layer, Get_Lock_Paid_Layer)

  struct Milestone {
    ClaimStep Step;
    bool IsNextReached = false;
  };

  std::string Key;

  void OnInit(const Action& afterClaim);
  void OnUpdateUI(const Milestone& milestone);

 private:
  std::array<RewardRow, 2> rewards;
};

class EventSlotMachineMilestones {
 public:
  void Make(Object& list, const Action& afterClaim);
  void Show();
  void ScrollToNext();  // the first one to claim, else the first that wasn't reached

 private:
  ScrollList* view = nullptr;
  SlotList<EventSlotMachineMilestoneSlotUIEntity, EventSlotMachineMilestoneSlotUIEntity::Milestone> rows;
};

}  // namespace Tovalen

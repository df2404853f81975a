// The garden, where seeds fall on any bed, and the milestones for what was harvested.
#pragma once

#include "common/ui/SlotList.h"
#include "event/ui/EventPage.h"
#include "minigame/EventMergeGarden.h"
#include "minigame/ui/GameShow.h"
#include "progress/Claim.h"

namespace Tovalen {

class EventMergeGardenMilestoneSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Count)
  WIDGETS(GetObjectEnum, Get_Possible_Claim_Layer, Get_Claimed_Layer)

  void OnUpdateUI(const ClaimStep& step);
};

class EventMergeGardenUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Use_Ticket, Button_Milestone_All_Claim)
  WIDGETS(TextEnum, Set_Ticket_Amount, Set_Harvest_Count)
  WIDGETS(ImageEnum, Set_Ticket_Icon, Set_Seed, Set_Harvest, Set_Basket)
  WIDGETS(SlotContentEnum, Slot_Content_Harvest_Reward, Slot_Content_Milestone)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Beds, Get_Scroll_View)

  EventMergeGardenUIManager() : EventPage(EventEnum::Merge_Garden) {}
  void OnInit() override;
  bool IsDue() const override;

 private:
  void OnRefreshUI() override;
  void OnHideUI() override;
  void OnTab();
  void OnSeedButton();
  void OnSeedButtonHeld();
  void OnClaimButton();

  void ShowHarvestReward();
  void ShowTickets();
  void ShowMilestones();
  void ShowBed(int index, int tier);
  Object& BedOf(int index);

  bool Play(ItemAmounts& won);
  Routine Sow();
  void Fly(Object& thing, const Object& from, const Object& to, double seconds);
  void StandStill();

  MergeGardenSowing sown;
  bool wasHeld = false;  // since the finger came down: its click isn't meant
  SlotList<EventMergeGardenMilestoneSlotUIEntity, ClaimStep> milestones;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Sow(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

extern Screen<EventMergeGardenUIManager> EventMergeGardenUIMgr;

}  // namespace Tovalen

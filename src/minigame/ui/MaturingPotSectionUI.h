// The patient plant on its window sill, and the vine with its fruits.
#pragma once

#include "event/ui/EventPage.h"
#include "item/ui/RewardRow.h"
#include "progress/Claim.h"

namespace Tovalen {

class MaturingPotMilestoneSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select)
  WIDGETS(TextEnum, Set_Day)
  WIDGETS(ImageEnum, Set_Pot_Icon)
  WIDGETS(GetObjectEnum, Get_Possible_Claim_Layer, Get_Selected_Layer, Get_Remain_Layer, Get_Claimed_Layer, Get_Dot)

  std::string Key;

  void OnUpdateUI(const ClaimStep& fruit, bool isSelected);
};

class MaturingPotSectionUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Claim, Button_Daily_Reward)
  WIDGETS(TextEnum, Set_Selected_Pod_Status)
  WIDGETS(ImageEnum, Set_Selected_Pod_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Pods, Slot_Content_Reward)
  WIDGETS(GetObjectEnum, Get_Ripe)

  MaturingPotSectionUIManager() : EventPage(EventEnum::Maturing_Pot) {}
  void OnInit() override;
  bool IsDue() const override;
  bool IsOver() const override;

 private:
  void OnRefreshUI() override;
  void ShowAll();
  void ShowSelected(const ClaimStep& fruit);
  void OnPodSlotSelect(const std::string& key);
  void OnClaimButton();
  void OnDailyRewardButton();

  SlotList<MaturingPotMilestoneSlotUIEntity, ClaimStep> pods;
  RewardRow rewards;
  std::string selected;
};

extern Screen<MaturingPotSectionUIManager> MaturingPotSectionUIMgr;

}  // namespace Tovalen

// The gifts of a new player's first days.
#pragma once

#include "common/ui/Screen.h"
#include "item/ui/RewardRow.h"
#include "progress/Claim.h"

namespace Tovalen {

class AttendanceLoginDaySlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Day)
  WIDGETS(SlotContentEnum, Slot_Content_Reward_Item)
  WIDGETS(GetObjectEnum, Get_Claimed_Layer, Get_Possible_Claim_Layer)

  void OnInit();
  void OnUpdateUI(const ClaimStep& day);

 private:
  RewardRow items;
};

class AttendanceLoginDayUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Claim)
  WIDGETS(SlotContentEnum, Slot_Content_Days)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Scroll_View, Get_Sun)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &AttendanceLoginDayUIManager::OnCloseUI}); }

 private:
  void OnRefreshUI();
  void OnClaimButton();

  SlotList<AttendanceLoginDaySlotUIEntity, ClaimStep> days;
};

extern Screen<AttendanceLoginDayUIManager> AttendanceLoginDayUIMgr;

}  // namespace Tovalen

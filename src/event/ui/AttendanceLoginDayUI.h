// The gifts of a new player's first days.
#pragma once

#include "common/ui/Screen.h"
#include "item/ui/RewardRow.h"
#include "progress/Claim.h"

namespace Tovalen {

class AttendanceLoginDaySlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Day, Set_Lang_Attendance_Login_Day_UI_Today)
  WIDGETS(ImageEnum, Set_Mark)
  WIDGETS(SlotContentEnum, Slot_Content_Reward_Item, Slot_Content_Reward_Today)
  WIDGETS(GetObjectEnum, Get_Stop, Get_Card, Get_Ring, Get_Ground, Get_Name, Get_Dot)

  void OnInit();
  void OnUpdateUI(const ClaimStep& day);

 private:
  RewardRow items, itemsOfToday;
};

class AttendanceLoginDayUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Claim)
  WIDGETS(SlotContentEnum, Slot_Content_Days)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Scroll_View, Get_Sun, Get_Way)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &AttendanceLoginDayUIManager::OnCloseUI}); }

 private:
  void OnRefreshUI();
  void LetSunRise();
  void OnClaimButton();

  SlotList<AttendanceLoginDaySlotUIEntity, ClaimStep> days;
};

extern Screen<AttendanceLoginDayUIManager> AttendanceLoginDayUIMgr;

}  // namespace Tovalen

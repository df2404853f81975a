// The pass for each day of play.
#pragma once

#include "common/ui/Screen.h"
#include "progress/ui/PassLadder.h"

namespace Tovalen {

class AttendancePassUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Back_Wall_Button, Button_Pass_Purchase, Button_All_Claim)
  WIDGETS(TextEnum, Set_Button_Purchase)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnRefreshUI();  // each second: midnight may pass while it is open
  void OnPurchaseButton();

  PassLadder ladder;
};

extern Screen<AttendancePassUIManager> AttendancePassUIMgr;

}  // namespace Tovalen

// The calendar of everyday play. Once the guide has shown it, it opens by itself while today's gift waits.
#pragma once

#include "common/ui/Screen.h"
#include "event/ui/AttendanceDays.h"

namespace Tovalen {

class RotationAttendanceUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Accept_Button, Button_Close)
  WIDGETS(TextEnum, Set_Accept)
  WIDGETS(SlotContentEnum, Slot_Content_Days)
  WIDGETS(WindowEnum, Window_Main)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI() { OnForceOpenUI(); }  // by the menu
  void OnAutoOpenUI();  // as soon as the player is free for it
  void OnForceOpenUI();
  void OnCloseUI() { HidePopup({this, &RotationAttendanceUIManager::OnCloseUI}); }

 private:
  void OnOpenForGift();
  void OnRefreshUI();  // each second: midnight may pass while it is open
  void OnAcceptButtonClick();

  AttendanceDayList days;
};

extern Screen<RotationAttendanceUIManager> RotationAttendanceUIMgr;

}  // namespace Tovalen

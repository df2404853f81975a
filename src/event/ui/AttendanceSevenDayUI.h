// The seven days of a season.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class AttendanceSevenDayUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Accept_Button, Button_Close)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &AttendanceSevenDayUIManager::OnCloseUI}); }

 private:
  static constexpr int daysShown = 7;

  Object& slotOf(int day) const { return *GetObject().Find("Slot_Day_" + std::to_string(day)); }
  void OnAcceptButtonClick();
  void OnItemInfoButton(int day);
};

extern Screen<AttendanceSevenDayUIManager> AttendanceSevenDayUIMgr;

}  // namespace Tovalen

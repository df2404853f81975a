#pragma once

#include "common/ui/Screen.h"
#include "event/ui/AttendanceDays.h"

namespace Tovalen {

// The gifts of a holiday, by itself or as a page of the events window.
class AttendanceHolidayUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Guide)
  WIDGETS(SlotContentEnum, Slot_Content_Days)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Tab_Room)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &AttendanceHolidayUIManager::OnCloseUI}); }
  void OnOpenUIForInventoryEmbed();
  void OnCloseUIForInventoryEmbed() { GetObject().SetActive(false); }

 private:
  void OnPrepare(bool isEmbedded);
  void OnRefreshUI();
  void OnDay(size_t index);

  AttendanceDayList days;
};

extern Screen<AttendanceHolidayUIManager> AttendanceHolidayUIMgr;

}  // namespace Tovalen

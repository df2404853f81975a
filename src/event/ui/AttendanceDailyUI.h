#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "progress/Claim.h"

namespace Tovalen {

class AttendanceDailyDaySlotUIEntity : public UIBase {
 public:
  WIDGETS(GetObjectEnum, Get_Paid)
};

// The seven days of this week, by itself or as a page of the events window.
class AttendanceDailyUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Claim)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Tab_Room)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &AttendanceDailyUIManager::OnCloseUI}); }
  void OnOpenUIForInventoryEmbed();
  void OnCloseUIForInventoryEmbed() { GetObject().SetActive(false); }

 private:
  bool OnPrepareOpenCommon(bool isEmbedded);
  void OnRefreshUI();
  void OnShowDay(AttendanceDailyDaySlotUIEntity& slot, const ClaimStep& day) const;
  void OnClaimButton();

  std::string currentWeekKey;
  SlotList<AttendanceDailyDaySlotUIEntity, ClaimStep> days;
};

extern Screen<AttendanceDailyUIManager> AttendanceDailyUIMgr;

}  // namespace Tovalen

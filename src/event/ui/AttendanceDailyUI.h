// The seven days of this week.
#pragma once

#include "common/ui/SlotList.h"
#include "event/ui/EventPage.h"
#include "progress/Claim.h"

namespace Tovalen {

class AttendanceDailyDaySlotUIEntity : public UIBase {
 public:
  WIDGETS(GetObjectEnum, Get_Paid)
};

class AttendanceDailyUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Claim, Button_Pass_Purchase)
  WIDGETS(TextEnum, Set_Purchase_Price)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)
  WIDGETS(WindowEnum, Window_Main)

  AttendanceDailyUIManager() : EventPage(EventEnum::Attendance_Daily) {}
  void OnInit();
  bool IsDue() const override;
  bool IsOver() const override;  // no week holds this moment

 private:
  void OnRefreshUI() override;
  DateTime GetEnd(const EventInfo& event) const override;  // of the week
  void OnShowDay(AttendanceDailyDaySlotUIEntity& slot, const ClaimStep& day) const;
  void OnClaimButton();
  void ShowPurchase();

  std::string currentWeekKey;
  SlotList<AttendanceDailyDaySlotUIEntity, ClaimStep> days;
};

extern Screen<AttendanceDailyUIManager> AttendanceDailyUIMgr;

}  // namespace Tovalen

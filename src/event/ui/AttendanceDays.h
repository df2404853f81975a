// The days of a calendar, as cells. Each shows the first thing of its pack. A touch claims it, or tells more of it while it
// can't be claimed.
#pragma once

#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"
#include "engine/DateTime.h"
#include "progress/Claim.h"

namespace Tovalen {

struct AttendanceDay {
  LiveText Name;
  std::string PackKey;
  Kit::Day::When State = Kit::Day::Coming;
};

// A day of a calendar whose steps are its days.
AttendanceDay AttendanceDayOf(const ClaimTrack& claims, const ClaimStep& day, const LiveText& name, bool isSpecial);

void FillAttendanceDay(Object& slot, const AttendanceDay& day);
void TellAttendanceReward(std::string_view packKey);

// Days under a screen's "Slot_Content_...".
class AttendanceDayList {
 public:
  void Make(std::string_view slotTemplate, Object& parent, const Action& claim);
  // The name of a day is a text with its number, as "Lang_Default_N_Day". Special ones stand out.
  void Show(const ClaimTrack& claims, std::string_view nameKey, const std::function<bool(size_t index)>& isSpecial);

 private:
  SlotList<UIBase, AttendanceDay> slots;
};

// The head of an event's window: its name, and the time that is left.
void FillEventBanner(Object& banner, const LiveText& title, DateTime end);

}  // namespace Tovalen

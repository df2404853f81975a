#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "event/DungeonMilestone.h"
#include "event/ui/AttendanceDays.h"
#include "event/ui/EventPage.h"

namespace Tovalen {
namespace {

using Info = DungeonMilestoneInfoSystem;

// The cellars through which Albo makes his rounds, and what this week's dungeons pay.
class EventDungeonMilestoneUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Claim)
  WIDGETS(TextEnum, Set_Dungeon_Play_Count)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)

  void OnInit() override;
  static bool IsDue() { return Claim::IsPossibleEvenOne(DungeonMilestones); }
  static bool IsOver() { return Info::GetCurrentWeekKeyOrNull().empty(); }

 private:
  void OnRefreshUI() override;
  DateTime GetEnd(const EventInfo& event) const override;  // of the week
  void OnClaimButton();

  AttendanceDayList milestones;
};

EventScreen<EventDungeonMilestoneUIManager> EventDungeonMilestoneUIMgr{"EventDungeonMilestoneUI",
                                                                       EventEnum::Dungeon_Milestone};

void EventDungeonMilestoneUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_Dungeon_Milestone); });
  ButtonOf(ButtonEnum::Button_Claim).Click.Add({this, &EventDungeonMilestoneUIManager::OnClaimButton});
  milestones.Make("DayCell", SlotContentOf(SlotContentEnum::Slot_Content_Reward),
                  {this, &EventDungeonMilestoneUIManager::OnClaimButton});
}

void EventDungeonMilestoneUIManager::OnRefreshUI() {
  TextOf(TextEnum::Set_Dungeon_Play_Count)
      .SetText(GetWord::Key("Lang_Dungeon_Milestone_UI_Play_Count", {Info::GetWeeklyPlayCount()}));
  const size_t last = DungeonMilestones.GetSteps().size() - 1;
  milestones.Show(DungeonMilestones, "Lang_Dungeon_Milestone_UI_N_Plays", [last](size_t step) { return step == last; });
  ButtonOf(ButtonEnum::Button_Claim).SetStyle(IsDue() ? "gold" : "off");  // a press tells why
}

DateTime EventDungeonMilestoneUIManager::GetEnd(const EventInfo& event) const {
  const auto* week = EventSTO::GetInstance().DungeonMilestoneWeekInfoDic.Find(Info::GetCurrentWeekKeyOrNull());
  return week ? week->End_Date_UTC_Time : event.End_Date_UTC_Time;
}

void EventDungeonMilestoneUIManager::OnClaimButton() {
  if (Claim::RunAll(DungeonMilestones)) OnRefreshUI();
}

}  // namespace
}  // namespace Tovalen

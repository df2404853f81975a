#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "engine/ui/Widgets.h"
#include "event/EventNovice.h"
#include "event/ui/AttendanceDays.h"
#include "progress/MenuEntries.h"
#include "progress/ui/ClaimView.h"

namespace Tovalen {
namespace {

using Check = EventNoviceCheckSystem;

constexpr double RefreshSeconds = 1;

const EventNoviceConditionInfo& GoalOf(const std::string& conditionKey) {
  return EventSTO::GetInstance().EventNoviceConditionInfoDic.at(conditionKey);
}

bool IsGoalDue(const std::string& noviceKey) {
  return Claim::IsPossibleEvenOne(Check::Goals(noviceKey));
}

class EventNoviceSlotUIEntity : public UIBase {
 public:
  std::string ConditionKey;
};

// The first steps: a tab for each thing that grows, and its goals.
class EventNoviceUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_All_Claim)
  WIDGETS(TextEnum, Set_Event_Title, Set_Current_Count)
  WIDGETS(ImageEnum, Set_Banner)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Scroll_View)
  WIDGETS(SlotContentEnum, Slot_Content_List)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HideScreen({this, &EventNoviceUIManager::OnCloseUI}); }
  Object* FindNextPress() const override;

 private:
  TabRow& GetTabs() const { return TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs)); }
  ClaimTrack GetGoals() const { return Check::Goals(GetTabs().Chosen().Key); }
  void MakeTabs();
  void OnChangeTab();
  void OnClaimButton(const std::string& conditionKey);
  void OnRefreshUI();
  void FillGoal(EventNoviceSlotUIEntity& slot, const ClaimStep& goal) const;

  SlotList<EventNoviceSlotUIEntity, ClaimStep> goals;
};

Screen<EventNoviceUIManager> EventNoviceUIMgr{"EventNoviceUI"};

void EventNoviceUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Event_Novice", [] { return !Check::IsEventAllClear(); });
  for (const auto& [key, info] : EventSTO::GetInstance().EventNoviceInfoDic) {
    AlarmManager::LightWhile(
        NewIconObjectEnum::MainIconEventNovice, [noviceKey = key] { return IsGoalDue(noviceKey); }, DotFor::Gift);
  }
}

void EventNoviceUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &EventNoviceUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_All_Claim).Click.Add(this, [this] {
    if (Claim::RunAll(GetGoals())) OnRefreshUI();
  });
  goals.Make(
      "QuestRow", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](EventNoviceSlotUIEntity& slot) {
        const auto on = [&slot](std::string_view button, const Action& what) {
          slot.GetObject().Find(button)->Get<Button>()->Click.Add(what);
        };
        on("Claim_Button", {this, [this, &slot] { OnClaimButton(slot.ConditionKey); }});
        on("Item_Button", {&slot, [&slot] { TellAttendanceReward(GoalOf(slot.ConditionKey).Reward_Key); }});
      },
      [this](EventNoviceSlotUIEntity& slot, const ClaimStep& goal) { FillGoal(slot, goal); });
  MakeTabs();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &EventNoviceUIManager::OnRefreshUI});
}

void EventNoviceUIManager::MakeTabs() {
  std::vector<Tab> tabs;
  for (const auto& [key, info] : EventSTO::GetInstance().EventNoviceInfoDic) {
    tabs.push_back({.Key = key,
                    .Name = GetWord::Key(info.Name_Language_Key),
                    .Picture = info.Banner_Address,
                    .IsDue = [noviceKey = key] { return IsGoalDue(noviceKey); }});
  }
  GetTabs().Show(std::move(tabs));
  GetTabs().Changed.Add({this, &EventNoviceUIManager::OnChangeTab});
}

// The screen opens where something can be claimed.
void EventNoviceUIManager::OnOpenUI() {
  if (Check::IsEventAllClear()) return Alert::FlowNotice::Key("Lang_Default_Alert_Event_End");
  const std::vector<Tab>& tabs = GetTabs().Rows();
  const auto due = std::ranges::find_if(tabs, [](const Tab& tab) { return tab.IsDue(); });
  GetTabs().Choose(due == tabs.end() ? tabs.front().Key : due->Key);
  ShowScreen({this, &EventNoviceUIManager::OnCloseUI});
  OnChangeTab();
}

Object* EventNoviceUIManager::FindNextPress() const {
  return IsGoalDue(GetTabs().Chosen().Key) ? &ButtonOf(ButtonEnum::Button_All_Claim).GetObject() : GetTabs().FindDue();
}

void EventNoviceUIManager::OnChangeTab() {
  OnRefreshUI();
  ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>()->SetVerticalPosition(1);
}

void EventNoviceUIManager::OnClaimButton(const std::string& conditionKey) {
  if (Claim::Run(GetGoals(), conditionKey)) OnRefreshUI();
}

void EventNoviceUIManager::OnRefreshUI() {
  const EventNoviceInfo& info = EventSTO::GetInstance().EventNoviceInfoDic.at(GetTabs().Chosen().Key);
  const ClaimTrack track = GetGoals();
  std::vector<ClaimStep> rows = track.GetSteps();
  const auto isOpen = [&](const ClaimStep& goal) { return Claim::StateOf(track, goal) != ClaimState::Claimed; };
  const auto claimed = std::ranges::stable_partition(rows, isOpen);
  const bool isAllClaimed = claimed.begin() == rows.begin();
  goals.Show(std::move(rows));

  const bool isTime = info.Condition_Type == EventNoviceConditionEnum::PlayTime;
  const double now = Check::GetCurrentCount(info.Condition_Type);
  ImageOf(ImageEnum::Set_Banner).SetPicture(info.Banner_Address);
  TextOf(TextEnum::Set_Event_Title).SetText(GetWord::Key(info.Name_Language_Key));
  TextOf(TextEnum::Set_Current_Count)
      .SetText(isAllClaimed
                   ? GetWord::Key("Lang_Event_Novice_UI_Claim_Complete")
                   : GetWord::Key(isTime ? "Lang_Event_Novice_UI_Current_N_Minutes" : "Lang_Event_Novice_UI_Current_N",
                                  {GetWord::ShortNumberNoDot(now)}));
  ButtonOf(ButtonEnum::Button_All_Claim)
      .SetStyle(Claim::IsPossibleEvenOne(track) ? "gold" : "off");  // a press tells why
}

void EventNoviceUIManager::FillGoal(EventNoviceSlotUIEntity& slot, const ClaimStep& goal) const {
  slot.ConditionKey = goal.Key;
  const EventNoviceConditionInfo& info = GoalOf(goal.Key);
  Kit::Quest quest{.Title = GetWord::Key(info.Name_Language_Key, {GetWord::ShortNumber(goal.Goal)}),
                   .Claim = GetWord::Key("Lang_Event_Novice_Slot_UI_Button_Claim"),
                   .Now = ToInt64(goal.Count),
                   .Goal = ToInt64(goal.Goal),
                   .Reward = ClaimView::RewardOf(GetGoals(), goal)};
  quest.Reward.CanClaim = false;  // its button tells it
  Kit::Fill(slot.GetObject(), quest);
}

}  // namespace
}  // namespace Tovalen

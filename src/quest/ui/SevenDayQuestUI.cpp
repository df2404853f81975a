#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "event/ui/AttendanceDays.h"
#include "progress/MenuEntries.h"
#include "progress/ui/ClaimList.h"
#include "progress/ui/ClaimView.h"
#include "quest/SevenDayQuest.h"

namespace Tovalen {
namespace {

// The quests of the first days, a tab for each, and the rewards for all that were claimed.
class SevenDayQuestUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_All_Claim)
  WIDGETS(TextEnum, Set_Quest_Clear_Point)
  WIDGETS(GetObjectEnum, Get_Days)
  WIDGETS(SlotContentEnum, Slot_Content_Quest_List)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  Object* FindNextPress() const override;

 private:
  void OnRefreshUI();
  TabRow& GetDays() const;
  int SelectedDay() const;
  void ShowDays();
  void ShowBonus();
  void OnAllClaimButton();

  ClaimList quests;
};

Screen<SevenDayQuestUIManager> SevenDayQuestUIMgr{"SevenDayQuestUI"};

using Check = QuestSevenDayCheckSystem;
using Claims = QuestSevenDayClaims;

const SevenDayQuestSTO& Table() {
  return SevenDayQuestSTO::GetInstance();
}

std::string KeyOfDay(int day) {
  return "Tab_Button_Day_" + std::to_string(day);
}

ClaimWords WordsOf(const ClaimStep& quest) {
  return {.Title = GetWord::Key(Table().InfoDic.at(quest.Key).Name_Language_Key, {FormatNumber(quest.Goal, "#,##0")})};
}

void SevenDayQuestUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Quest_Seven_Day", &Check::IsShown);
  AlarmManager::LightWhile(NewIconObjectEnum::MainIconSevenDayQuest, &Check::IsHavePossibleClaim, DotFor::Gift);
}

void SevenDayQuestUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &SevenDayQuestUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_All_Claim).Click.Add({this, &SevenDayQuestUIManager::OnAllClaimButton});
  GetDays().Changed.Add({this, &SevenDayQuestUIManager::OnRefreshUI});
  quests.Make(SlotContentOf(SlotContentEnum::Slot_Content_Quest_List), &WordsOf,
              {this, &SevenDayQuestUIManager::OnRefreshUI});
  UpdateWhileShown(GetObject(), 1, {this, &SevenDayQuestUIManager::OnRefreshUI});  // the fight goes on
}

void SevenDayQuestUIManager::OnOpenUI() {
  if (!Check::IsPlay()) return Alert::FlowNotice::Key("Lang_Default_Alert_Event_End");
  QuestSevenDayStartSystem::OnCheckSetDay();
  const bool isFirst = GetDays().Rows().empty();
  ShowDays();
  if (isFirst) GetDays().Choose(KeyOfDay(Check::GetCurrentPlayDay()));
  FillEventBanner(*GetObject().Find("Slot_Banner"), GetWord::Key("Lang_Seven_Day_Quest_UI_Title"),
                  Check::GetEndDateTime());
  ShowScreen({this, &SevenDayQuestUIManager::OnCloseUI});
}

void SevenDayQuestUIManager::OnCloseUI() {
  HideScreen({this, &SevenDayQuestUIManager::OnCloseUI});
}

TabRow& SevenDayQuestUIManager::GetDays() const {
  return TabRow::In(ObjectOf(GetObjectEnum::Get_Days));
}

int SevenDayQuestUIManager::SelectedDay() const {
  return static_cast<int>(GetDays().ChosenIndex()) + 1;
}

void SevenDayQuestUIManager::OnRefreshUI() {
  const ClaimTrack day = Claims::OfDay(SelectedDay());
  quests.Show(day, day.GetSteps());
  ButtonOf(ButtonEnum::Button_All_Claim).Interactable = Claim::CanRunAll(day);
  ShowDays();
  ShowBonus();
}

void SevenDayQuestUIManager::ShowDays() {
  std::vector<Tab> days;
  for (int day = 1; day <= Table().SevenDayQuestSettingInfoData.Total_Day; ++day) {
    const LiveText whyClosed =
        Check::IsDayCome(day) ? LiveText() : GetWord::Key("Lang_Seven_Day_Quest_UI_Alert_Day_Not_Come");
    days.push_back({.Key = KeyOfDay(day),
                    .Name = GetWord::Key("Lang_Default_N_Day", {day}),
                    .Lock = {.Reason = whyClosed},
                    .IsDue = [day] { return Claim::IsPossibleEvenOne(Claims::OfDay(day)); }});
  }
  GetDays().Show(std::move(days));
}

void SevenDayQuestUIManager::ShowBonus() {
  const int points = Check::GetClearBonusPoint(), most = Table().SevenDayQuestSettingInfoData.Bonus_Point_Max;
  TextOf(TextEnum::Set_Quest_Clear_Point)
      .SetText(GetWord::Key("Lang_Seven_Day_Quest_UI_Quest_Point_N_N", {points, most}));
  ClaimView::ShowBar(*GetObject().Find("Slot_Bonus"), Claims::Bonuses, {this, &SevenDayQuestUIManager::OnRefreshUI});
}

Object* SevenDayQuestUIManager::FindNextPress() const {
  const Button& claimAll = ButtonOf(ButtonEnum::Button_All_Claim);
  return claimAll.CanBePressed() ? &claimAll.GetObject() : GetDays().FindDue();
}

void SevenDayQuestUIManager::OnAllClaimButton() {
  if (Claim::RunAll(Claims::OfDay(SelectedDay()))) OnRefreshUI();
}

}  // namespace
}  // namespace Tovalen

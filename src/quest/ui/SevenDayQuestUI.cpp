#include "quest/ui/SevenDayQuestUI.h"

#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "event/ui/AttendanceDays.h"
#include "progress/MenuEntries.h"
#include "progress/ui/ClaimView.h"
#include "quest/SevenDayQuest.h"

namespace Tovalen {

Screen<SevenDayQuestUIManager> SevenDayQuestUIMgr{"SevenDayQuestUI"};

namespace {

using Check = QuestSevenDayCheckSystem;
using Claims = QuestSevenDayClaims;

const SevenDayQuestSTO& Table() {
  return SevenDayQuestSTO::GetInstance();
}

void FillQuest(SevenDayQuestSlotUIEntity& slot, const std::string& key) {
  slot.QuestKey = key;
  const SevenDayQuestInfo& info = Table().InfoDic.at(key);
  const ClaimTrack quests = Claims::OfDay(info.Day);
  const ClaimStep step = Claim::StepOf(quests, key);
  Kit::Quest quest{.Title = GetWord::Key(info.Name_Language_Key, {FormatNumber(info.Conditon_Count, "#,##0")}),
                   .Claim = GetWord::Key("Lang_Seven_Day_Quest_UI_Claim"),
                   .Now = ToInt64(step.Count),
                   .Goal = info.Conditon_Count,
                   .Reward = ClaimView::RewardOf(quests, step)};
  quest.Reward.CanClaim = false;  // its button tells it
  Kit::Fill(slot.GetObject(), quest);
}

}  // namespace

void SevenDayQuestUIManager::OnInit() {
  MenuEntrySystem::ShowWhile("Quest_Seven_Day", &Check::IsShown);
  AlarmManager::LightWhile(NewIconObjectEnum::MainIconSevenDayQuest, &Check::IsHavePossibleClaim);
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &SevenDayQuestUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_All_Claim).Click.Add({this, &SevenDayQuestUIManager::OnAllClaimButton});
  MakeDays();
  quests.Make(
      "QuestRow", SlotContentOf(SlotContentEnum::Slot_Content_Quest_List),
      [this](SevenDayQuestSlotUIEntity& slot) {
        Button& claim = *slot.GetObject().Find("Claim_Button")->Get<Button>();
        claim.Click.Add({this, [this, &slot] {
                           if (Claim::Run(Claims::OfDay(selectedDay), slot.QuestKey)) OnRefreshUI();
                         }});
      },
      &FillQuest);
}

void SevenDayQuestUIManager::OnOpenUI() {
  if (!Check::IsPlay()) return Alert::FlowNotice::Key("Lang_Default_Alert_Event_End");
  QuestSevenDayStartSystem::OnCheckSetDay();
  if (!selectedDay) selectedDay = Check::GetCurrentPlayDay();
  ObjectOf(GetObjectEnum::Get_Days).Get<Tabs>()->Choose(selectedDay - 1);
  FillEventBanner(*GetObject().Find("Slot_Banner"), GetWord::Key("Lang_Seven_Day_Quest_UI_Title"),
                  Check::GetEndDateTime());
  ShowScreen({this, &SevenDayQuestUIManager::OnCloseUI});
  OnRefreshUI();
}

void SevenDayQuestUIManager::OnCloseUI() {
  HideScreen({this, &SevenDayQuestUIManager::OnCloseUI});
}

void SevenDayQuestUIManager::OnSelectTab() {
  Tabs& days = *ObjectOf(GetObjectEnum::Get_Days).Get<Tabs>();
  const int day = days.Chosen() + 1;
  if (!Check::IsDayCome(day)) {
    days.Choose(selectedDay - 1);
    return Alert::FlowNotice::Key("Lang_Seven_Day_Quest_UI_Alert_Day_Not_Come");
  }
  selectedDay = day;
  OnRefreshUI();
}

void SevenDayQuestUIManager::OnRefreshUI() {
  const ClaimTrack day = Claims::OfDay(selectedDay);
  std::vector<std::string> keys;
  for (const ClaimStep& step : day.GetSteps()) keys.push_back(step.Key);
  quests.Show(std::move(keys));
  ButtonOf(ButtonEnum::Button_All_Claim).Interactable = Claim::IsPossibleEvenOne(day);
  ShowDays();
  ShowBonus();
}

void SevenDayQuestUIManager::MakeDays() {
  Tabs& tabs = *ObjectOf(GetObjectEnum::Get_Days).Get<Tabs>();
  for (int day = 1; day <= Table().SevenDayQuestSettingInfoData.Total_Day; ++day) {
    tabs.Add(MakeSlot("SevenDayQuestTabSlotUI", tabs.GetObject()));
  }
  tabs.Changed.Add({this, &SevenDayQuestUIManager::OnSelectTab});
}

void SevenDayQuestUIManager::ShowDays() {
  const Tabs& tabs = *ObjectOf(GetObjectEnum::Get_Days).Get<Tabs>();
  for (int day = 1; day <= tabs.Count(); ++day) {
    Object& tab = tabs.EntryAt(day - 1);
    const bool isCome = Check::IsDayCome(day);
    tab.Find("Get_Lock")->SetActive(!isCome);
    tab.Find("Set_Day")->Get<Text>()->SetText(isCome ? GetWord::Key("Lang_Default_N_Day", {day}) : std::to_string(day));
    tab.Find("Get_New_Icon")->SetActive(Claim::IsPossibleEvenOne(Claims::OfDay(day)));
  }
}

void SevenDayQuestUIManager::ShowBonus() {
  const int points = Check::GetClearBonusPoint(), most = Table().SevenDayQuestSettingInfoData.Bonus_Point_Max;
  TextOf(TextEnum::Set_Quest_Clear_Point)
      .SetText(GetWord::Key("Lang_Seven_Day_Quest_UI_Quest_Point_N_N", {points, most}));
  ClaimView::ShowBar(*GetObject().Find("Slot_Bonus"), Claims::Bonuses, {this, &SevenDayQuestUIManager::OnRefreshUI});
}

void SevenDayQuestUIManager::OnAllClaimButton() {
  if (Claim::RunAll(Claims::OfDay(selectedDay))) OnRefreshUI();
}

}  // namespace Tovalen

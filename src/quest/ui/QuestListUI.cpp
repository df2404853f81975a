#include "quest/ui/QuestListUI.h"

#include <numeric>

#include "common/GetDateTime.h"
#include "common/open/Lock.h"
#include "common/sound/SoundManager.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/QuestRecords.h"
#include "data/tables/QuestDailySTO.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/ui/ClaimView.h"
#include "quest/DailyBonus.h"
#include "quest/Quests.h"

namespace Tovalen {

Screen<QuestListUIManager> QuestListUIMgr{"QuestListUI"};

namespace {

constexpr double RefreshSeconds = 0.5;
constexpr double ShakeSeconds = 2;

Kit::Item RewardOf(std::string_view packKey) {
  return Kit::ItemOf(ItemPackSystem::GetFirstItemKey(packKey), ItemPackSystem::GetFirstItemAmount(packKey));
}

void ShowItem(std::string_view packKey) {
  Alert::ItemInfo::Key(ItemPackSystem::GetFirstItemKey(packKey));
}

void FillAdReward(UIBase& slot, int index) {
  const std::string& packKey = QuestDailySTO::GetInstance().AdRewardList.at(static_cast<size_t>(index));
  Kit::Item reward = RewardOf(packKey);
  reward.IsClaimed = QuestDailyAdSystem::IsClaimed(index);
  Kit::Fill(slot.GetObject(), reward);
  slot.GetObject().Find("Item_Button")->Get<Button>()->Click.Replace(&slot, [packKey] { ShowItem(packKey); });
}

constexpr int NoTab = -1;

int TabWithRewards() {
  const auto* found =
      std::ranges::find_if(QuestKinds, [](const QuestKind* kind) { return Claim::CanRunAll(kind->Claims); });
  return found == std::end(QuestKinds) ? NoTab : static_cast<int>(found - QuestKinds);
}

// No quest of the day is left to claim, nor are its bonuses.
bool IsDayDone() {
  return QuestSystem::IsAllDailyQuestCleared() && !Claim::CanRunAll(DailyQuests.Claims);
}

}  // namespace

void QuestListUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &QuestListUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_All_Claim).Click.Add({this, &QuestListUIManager::OnAllClaim});
  ButtonOf(ButtonEnum::Button_Daily_Ad).Click.Add(&QuestDailyAdSystem::OnDailyAdRewardClaim);
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Changed.Add({this, &QuestListUIManager::OnChangeTab});
  quests.Make(
      "QuestRow", SlotContentOf(SlotContentEnum::Slot_Content_Quest),
      [this](QuestListSlotUIEntity& slot) {
        Button& claim = slot.ButtonOf(QuestListSlotUIEntity::ButtonEnum::Claim_Button);
        claim.Sound = "Sound_Item_Upgrade";
        claim.Click.Add(this, [this, &slot] { OnClaimButtonClick(slot.QuestKey); });
        Button& reward = *slot.GetObject().Find("Item_Button")->Get<Button>();
        reward.Click.Add(
            {this, [this, &slot] { ShowItem(Claim::StepOf(kind->Claims, slot.QuestKey).PackKeys.front()); }});
      },
      [this](QuestListSlotUIEntity& slot, const std::string& questKey) { FillSlot(slot, questKey); });
  adRewards.Make("ItemSlot", SlotContentOf(SlotContentEnum::Slot_Content_Daily_Ad_Reward), nullptr, &FillAdReward);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &QuestListUIManager::OnRefreshUI});
  UpdateWhileShown(ObjectOf(GetObjectEnum::Get_Daily_Bonus), ShakeSeconds, {this, &QuestListUIManager::OnShakeBonus});
}

void QuestListUIManager::OnOpenUI() {
  OnRefreshDailyBonus();  // its steps may sway as soon as they are shown
  ShowScreen({this, &QuestListUIManager::OnCloseUI});
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Choose(std::max(TabWithRewards(), 0));
  OnChangeTab();
}

void QuestListUIManager::OnCloseUI() {
  HideScreen({this, &QuestListUIManager::OnCloseUI});
}

void QuestListUIManager::OnRefreshUIAfterDailyNewDayReset() {
  OnSort();
}

void QuestListUIManager::OnChangeTab() {
  kind = QuestKinds[ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Chosen()];
  TextOf(TextEnum::Set_Remain_Time).GetObject().SetActive(kind != &Achievements);
  ObjectOf(GetObjectEnum::Get_Daily_Bonus).SetActive(kind == &DailyQuests);
  OnSort();
  ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>()->SetVerticalPosition(1);
  ShowWhatToClaim();
}

void QuestListUIManager::OnSort() {
  std::vector<ClaimStep> steps = kind->Claims.GetSteps();
  if (kind != &Achievements) {
    std::ranges::stable_sort(steps, {}, [this](const ClaimStep& step) {
      const ClaimState state = Claim::StateOf(kind->Claims, step);
      return state == ClaimState::Claimed ? 2 : state == ClaimState::Possible ? 0 : 1;
    });
  }
  std::vector<std::string> keys;
  for (ClaimStep& step : steps) keys.push_back(std::move(step.Key));
  quests.Show(std::move(keys));
  OnRefreshUI();
}

// Achievements keep their order, so what can be claimed may lie anywhere. From the last to the first, as all may not fit.
void QuestListUIManager::ShowWhatToClaim() {
  ScrollView& view = *ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>();
  for (size_t i = quests.Rows().size(); i-- > 0;) {
    if (Claim::IsPossible(kind->Claims, quests.Rows()[i])) view.Show(quests.Slots()[i]->GetObject());
  }
}

void QuestListUIManager::OnRefreshUI() {
  if (!kind) return;
  AlarmManager::OnTouch(kind->Dot);  // what is seen needs none
  Kit::Countdown::Of(TextOf(TextEnum::Set_Remain_Time)).Start(kind->Each.GetEnd());
  quests.Refresh();
  const bool isDayDone = kind == &DailyQuests && IsDayDone();
  ObjectOf(GetObjectEnum::Get_Daily_Quest_All_Clear).SetActive(isDayDone);
  Button& claimAll = ButtonOf(ButtonEnum::Button_All_Claim);
  claimAll.GetObject().SetActive(!isDayDone);
  claimAll.Interactable = Claim::CanRunAll(kind->Claims);
  if (kind == &DailyQuests) OnRefreshDailyBonus();
  if (!isDayDone) return;
  ButtonOf(ButtonEnum::Button_Daily_Ad).Interactable = QuestDailyAdSystem::IsOffered();
  std::vector<int> rewards(QuestDailySTO::GetInstance().AdRewardList.size());
  std::iota(rewards.begin(), rewards.end(), 0);
  adRewards.Show(std::move(rewards));
}

void QuestListUIManager::FillSlot(QuestListSlotUIEntity& slot, const std::string& questKey) const {
  slot.QuestKey = questKey;
  const ClaimStep step = Claim::StepOf(kind->Claims, questKey);
  Kit::Quest quest{.Title = QuestSystem::GetName(*kind, questKey),
                   .Claim = GetWord::Key("Lang_Quest_List_UI_Button_Claim"),
                   .Goal = static_cast<int64_t>(step.Goal),
                   .Reward = ClaimView::RewardOf(kind->Claims, step)};
  quest.Reward.CanClaim = false;  // its button tells it
  quest.Now = quest.Reward.IsClaimed ? quest.Goal : static_cast<int64_t>(step.Count);
  if (kind == &Achievements && !quest.Reward.IsClaimed)
    quest.Reward.Number = std::to_string(QuestSystem::GetAchieveLevel(questKey));
  Kit::Fill(slot.GetObject(), quest);
  const bool isAtEnd = kind == &Achievements && quest.Reward.IsClaimed;
  if (isAtEnd) slot.GetObject().Find("Set_Progress")->Get<Text>()->SetText(GetWord::Key("Lang_Default_UI_Max"));
}

void QuestListUIManager::OnRefreshDailyBonus() {
  TextOf(TextEnum::Set_Daily_Point).SetText(std::to_string(GetData::PlayerQuestData().DailyBonusPoint));
  ClaimView::ShowBar(*GetObject().Find("Slot_Daily_Bonus"), DailyBonuses,
                     {this, &QuestListUIManager::OnRefreshDailyBonus});
}

void QuestListUIManager::OnShakeBonus() {
  const std::vector<ClaimStep> steps = DailyBonuses.GetSteps();
  for (size_t i = 0; i < steps.size(); ++i) {
    if (Claim::StateOf(DailyBonuses, steps[i]) != ClaimState::Possible) continue;
    Kit::Swell(*GetObject().Find("Slot_Content_Milestones")->Child(i).Find("Slot_Reward"));
  }
}

Object* QuestListUIManager::FindNextPress() const {
  const Button& claimAll = ButtonOf(ButtonEnum::Button_All_Claim);
  if (claimAll.CanBePressed()) return &claimAll.GetObject();
  const int tab = TabWithRewards();
  return tab == NoTab ? nullptr : &ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->ButtonAt(tab).GetObject();
}

void QuestListUIManager::OnClaimButtonClick(const std::string& questKey) {
  if (!Claim::Run(kind->Claims, questKey)) return;
  OnSort();
  ShowWhatToClaim();
}

void QuestListUIManager::OnAllClaim() {
  if (Claim::RunAll(kind->Claims)) OnSort();
}

}  // namespace Tovalen

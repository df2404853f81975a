#include "guide/ui/GuideQuestUI.h"

#include "common/GetDataRealTime.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "guide/GuideQuest.h"
#include "guide/GuideWay.h"
#include "guide/ui/DialogueGuideUI.h"
#include "guide/ui/GuidePointerUI.h"
#include "item/ItemPack.h"
#include "partner/ui/ToastGetPartnerPopupUI.h"
#include "stage/StageMode.h"
#include "stage/ui/StageInfoUI.h"

namespace Tovalen {

Screen<GuideQuestUIManager> GuideQuestUIMgr{"GuideQuestUI"};

namespace {

constexpr double RefreshSeconds = 0.3, PulseSeconds = 0.5;
constexpr std::string_view RewardSlots[] = {"Slot_Reward_1", "Slot_Reward_2", "Slot_Reward_3", "Slot_Reward_4"};

// Why the quest has to wait; blank: it can be done.
LiveText WhyToWait() {
  const std::string_view outing = GuidePointerUIMgr->Outing();
  if (!outing.empty()) return GetWord::Key("Lang_Guide_Quest_UI_Outing", {GetWord::Key(outing)});
  if (GuidePointerUIMgr->IsWaitingForGold()) return GetWord::Key("Lang_Guide_Quest_UI_Wait");
  const double strength = GuidePointerUIMgr->Strength();
  if (strength >= 1) return {};
  return GetWord::Key("Lang_Guide_Quest_UI_Grow_First_N", {static_cast<int>(strength * 100)});
}

}  // namespace

void GuideQuestUIManager::OnInit() {
  for (const std::string_view slot : RewardSlots) {  // a finger on a reward is meant for the quest
    UIRect& reward = *UIRect::Of(*GetObject().Find(slot)->Find("Item_Button"));
    reward.TakesPointer = false;
    reward.Reach = 0;
  }
  ButtonOf(ButtonEnum::Button_Check).Click.Add({this, &GuideQuestUIManager::OnGuideQuestCheckButton});
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &GuideQuestUIManager::OnRefreshUI});
}

void GuideQuestUIManager::OnOpenUI() {
  const bool isShown = !GetDataRealTime.IsAppleReviewVersion && GuideQuestStartSystem::OnStartGuideQuest();
  GetObject().SetActive(isShown);
  if (!isShown) return DialogueGuideUIMgr->OnCloseUI();
  DialogueGuideUIMgr->OnOpenUI(GuideQuestManager::GetInstance().Play.Dialogue,
                               [] { GuideQuestManager::GetInstance().Play.Dialogue.clear(); });
  ShowQuest();
  OnRefreshUI();
  if (GuideQuestInfoSystem::IsBoss(*GuideQuestInfoSystem::GetPlayGuideQuestInfo())) StageInfoUIMgr->OnCallToBoss();
  GuidePointerUIMgr->OnLead();
}

// The bar belongs to the main world and its bosses.
void GuideQuestUIManager::OnRefreshUI() {
  GuideQuestManager::GetInstance().Pause.OnTime();
  const bool isItsPlace = PlayedMode().IsFarmed || PlayedMode().IsStageLadder;
  if (isItsPlace && GuideQuestStartSystem::IsToPassOver()) return OnOpenUI();
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  const bool isShown = quest && isItsPlace;
  ButtonOf(ButtonEnum::Button_Check).GetObject().SetActive(isShown);
  if (!isShown) return;
  const bool isGoal = GuideQuestCheckSystem::IsGuideQuestGoal();
  const LiveText goal = GuideQuestInfoSystem::GetGuideText(), wait = isGoal ? LiveText() : WhyToWait();
  TextOf(TextEnum::Set_Quest_Name)
      .SetText(wait.empty() ? GetWord::Key("Lang_Guide_Quest_UI_Number", {quest->Index_No}) : goal);
  TextOf(TextEnum::Set_Quest_Intro).SetText(wait.empty() ? goal : wait);
  ObjectOf(GetObjectEnum::Get_Claim).SetActive(isGoal);
  ObjectOf(GetObjectEnum::Get_Go).SetActive(!isGoal && GuideWaySystem::IsAnywhere());
  Pulse(isGoal);
}

Object* GuideQuestUIManager::FaceOf(Object* button) const {
  Object& claim = ObjectOf(GetObjectEnum::Get_Claim);
  return button && claim.IsWithin(*button) && claim.IsActive() ? &claim : button;
}

void GuideQuestUIManager::ShowQuest() {
  const GuideQuestInfo& quest = *GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  std::vector<ItemInventoryData> items;  // a quest without a number gives its reward as a surprise
  if (quest.Index_No != 0) items = ItemPackSystem::GetItemPackList(quest.Reward_Item_Pack_Key);
  for (size_t i = 0; i < std::size(RewardSlots); ++i) {
    Object& slot = *GetObject().Find(RewardSlots[i]);
    slot.SetActive(i < items.size());
    if (i < items.size()) Kit::Fill(slot, Kit::ItemOf(items[i].ItemKey, items[i].Amount));
  }
}

void GuideQuestUIManager::Pulse(bool isOn) {
  if (isPulsing == isOn) return;
  isPulsing = isOn;
  Object& light = ObjectOf(GetObjectEnum::Get_Active);
  Tween::KillAll(light);
  light.SetActive(isOn);
  UIRect::Of(light)->Alpha = 0;
  if (isOn) Tween::Alpha(light, 1, PulseSeconds).SetLoops(-1, LoopKind::ThereAndBack);
}

void GuideQuestUIManager::OnGuideQuestCheckButton() {
  if (GuideQuestClearSystem::OnClearAndReward()) {
    OnOpenUI();
    return ToastGetPartnerPopupUIMgr->OnOpenUI();  // the first partner joins so
  }
  GuideWaySystem::OnGo();
  GuidePointerUIMgr->OnLead();
}

}  // namespace Tovalen

#include "growth/ui/AbilityInventoryUI.h"

#include "common/items/GetSprite.h"
#include "common/open/Lock.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "data/enums/ServerEnums.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "growth/Ability.h"
#include "growth/Artifact.h"
#include "growth/HerbTrait.h"
#include "growth/Mastery.h"
#include "growth/Rite.h"
#include "growth/ui/AbilityListUI.h"
#include "growth/ui/ArtifactTabUI.h"
#include "growth/ui/HerbTabUI.h"
#include "growth/ui/MasteryTabUI.h"
#include "growth/ui/RiteTabUI.h"
#include "item/ItemInventory.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<AbilityInventoryUIManager> AbilityInventoryUIMgr{"AbilityInventoryUI"};

namespace {

using enum AbilityInventoryUIManager::TabContentEnum;
using enum NewIconObjectEnum;

constexpr double RefreshSeconds = 0.5;

struct GrowthTab {
  AbilityInventoryUIManager::TabContentEnum Content;
  std::string Currency;  // what it is paid with
  std::string_view OpenKey;  // blank: from the start
  NewIconObjectEnum Dot;
  bool (*IsDue)();
  void (*Make)(Object& content);
  std::optional<FeatureGateEnum> Gate = {};  // by which the operators switch it off
};

// In the order of the layout file.
const GrowthTab AllTabs[] = {
    {Tab_Content_Gold, "Item_Gold", "", GlobalMenu_Ability_Tab_Gold, &AbilityCheckSystem::IsGoldWorthAVisit,
     [](Object& content) {
       AddUI<AbilityListUIManager>(content).OnInit(GoldAbility, AbilitySTO::GetInstance().GoldUpDic);
     }},
    {Tab_Content_Stat_Point, "Item_Stat_Point", "", GlobalMenu_Ability_Tab_Statpoint,
     &AbilityCheckSystem::IsStatPointLeft,
     [](Object& content) {
       AddUI<AbilityListUIManager>(content).OnInit(StatPointAbility, AbilitySTO::GetInstance().StatPointUpDic);
     }},
    {Tab_Content_Artifact, "Item_Diamond", "Artifact_Easy", GlobalMenu_Ability_Tab_Artifact,
     &ArtifactCheckSystem::IsPossibleMergeEvenOne,
     [](Object& content) { AddUI<ArtifactTabUIManager>(content).OnInit(); }},
    {Tab_Content_Rite, "Item_Rite_Point", "Content_Monthly_Dungeon", GlobalMenu_Ability_Tab_Rite,
     &RiteCheckSystem::IsPossibleUpgradeEvenOne, [](Object& content) { AddUI<RiteTabUIManager>(content).OnInit(); },
     FeatureGateEnum::ContentRite},
    {Tab_Content_Herb, "Item_Herb", "Ability_Tab_Herb", GlobalMenu_Ability_Tab_Herb,
     &HerbTraitCheckSystem::IsPossibleUpgradeEvenOne,
     [](Object& content) { AddUI<HerbTabUIManager>(content).OnInit(); }},
    {Tab_Content_Mastery, "Item_Mastery_Point", "Content_Mastery", GlobalMenu_Ability_Tab_Mastery,
     &MasteryCheckSystem::IsPossibleUpgradeEvenOne,
     [](Object& content) { AddUI<MasteryTabUIManager>(content).OnInit(); }},
};

Lock LockOf(const GrowthTab& tab) {
  return {.OpenKey = std::string(tab.OpenKey), .Switch = tab.Gate};
}

}  // namespace

Tabs& AbilityInventoryUIManager::GetTabs() const {
  return *ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>();
}

void AbilityInventoryUIManager::OnInit() {
  MenuEntrySystem::ShowWhile("Button_Level_Upgrade", &AbilityCheckSystem::IsStatPointLeft);
  MenuEntrySystem::OpenBy("Button_Level_Upgrade", [] { AbilityInventoryUIMgr->OnOpenUI(Tab_Content_Stat_Point); });

  Tabs& tabs = GetTabs();
  for (int i = 0; i < tabs.Count(); ++i) {
    const GrowthTab& tab = AllTabs[i];
    tab.Make(TabContentOf(tab.Content));
    AlarmManager::LightWhile(tab.Dot, [&tab] { return LockOf(tab).IsOpen() && tab.IsDue(); });
    AlarmManager::LightWithAny(GlobalMenu_Ability, {tab.Dot});
    AlarmManager::OnAddPlace(tab.Dot, *tabs.EntryAt(i).Find("Get_Dot"));
  }
  tabs.Changed.Add({this, &AbilityInventoryUIManager::OnTabChosen});
  tabs.Refuse = [](int index) { LockOf(AllTabs[index]).IsOpenOrTell(); };
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &AbilityInventoryUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Currency).Click.Add({this, &AbilityInventoryUIManager::OnCurrencyClick});
  OnTabChosen();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &AbilityInventoryUIManager::OnRefreshTabs});
}

void AbilityInventoryUIManager::OnOpenUI(TabContentEnum tab) {
  ShowScreen({this, &AbilityInventoryUIManager::OnCloseUI});
  OnTabChange(tab);
  AlarmManager::OnTouch(AllTabs[GetTabs().Chosen()].Dot);
}

void AbilityInventoryUIManager::OnCloseUI() {
  HideScreen({this, &AbilityInventoryUIManager::OnCloseUI});
}

void AbilityInventoryUIManager::OnTabChange(TabContentEnum tab) {
  const auto index = static_cast<int>(std::ranges::find(AllTabs, tab, &GrowthTab::Content) - AllTabs);
  if (LockOf(AllTabs[index]).IsOpen()) return GetTabs().Choose(index);
  GetTabs().Refuse(index);
}

void AbilityInventoryUIManager::OnTabChosen() {
  const GrowthTab& tab = AllTabs[GetTabs().Chosen()];
  ImageOf(ImageEnum::Set_Currency).SetPicture(GetSprite::ItemIcon(tab.Currency));
  ShowItemAmount(TextOf(TextEnum::Set_Currency_Amount), tab.Currency);
  OnRefreshTabs();
}

void AbilityInventoryUIManager::OnCurrencyClick() {
  Alert::ItemInfo::Key(AllTabs[GetTabs().Chosen()].Currency);
}

void AbilityInventoryUIManager::OnRefreshTabs() {
  Tabs& tabs = GetTabs();
  for (int i = 0; i < tabs.Count(); ++i) {
    const bool isLocked = !LockOf(AllTabs[i]).IsOpen();
    tabs.Lock(i, isLocked);
    tabs.EntryAt(i).Find("Get_Lock")->SetActive(isLocked);
  }
}

}  // namespace Tovalen

#include "growth/ui/AbilityInventoryUI.h"

#include "artifact/Artifact.h"
#include "common/items/GetSprite.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "growth/Ability.h"
#include "growth/HerbTrait.h"
#include "growth/Mastery.h"
#include "growth/Rite.h"
#include "growth/ui/AbilityListUI.h"
#include "growth/ui/ArtifactTabUI.h"
#include "growth/ui/HerbTabUI.h"
#include "growth/ui/MasteryTabUI.h"
#include "growth/ui/RiteTabUI.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<AbilityInventoryUIManager> AbilityInventoryUIMgr{"AbilityInventoryUI"};

using enum NewIconObjectEnum;

namespace {

std::vector<Tab> AllTabs() {
  return {{.Key = "Tab_Gold_Button",
           .Name = GetWord::Key("Lang_Ability_Inventory_UI_Tab_Gold"),
           .Picture = "Item_Gold",
           .Goods = "Item_Gold",
           .Dot = GlobalMenu_Ability_Tab_Gold,
           .Shows = "Tab_Content_Gold"},
          {.Key = "Tab_Stat_Point_Button",
           .Name = GetWord::Key("Lang_Ability_Inventory_UI_Tab_Stat_Point"),
           .Picture = "Item_Stat_Point",
           .Goods = "Item_Stat_Point",
           .Dot = GlobalMenu_Ability_Tab_Statpoint,
           .Shows = "Tab_Content_Stat_Point"},
          {.Key = "Tab_Button_Artifact",
           .Name = GetWord::Key("Lang_Ability_Inventory_UI_Tab_Artifact"),
           .Picture = "Item_Artifact_01",
           .Goods = "Item_Diamond",
           .Lock = {.OpenKey = "Artifact_Easy"},
           .Dot = GlobalMenu_Ability_Tab_Artifact,
           .Shows = "Tab_Content_Artifact"},
          {.Key = "Tab_Button_Rite",
           .Name = GetWord::Key("Lang_Ability_Inventory_UI_Tab_Rite"),
           .Picture = "Item_Rite_Point",
           .Goods = "Item_Rite_Point",
           .Lock = {.OpenKey = "Content_Monthly_Dungeon", .Switch = FeatureGateEnum::ContentRite},
           .Dot = GlobalMenu_Ability_Tab_Rite,
           .Shows = "Tab_Content_Rite"},
          {.Key = "Tab_Button_Herb",
           .Name = GetWord::Key("Lang_Ability_Inventory_UI_Tab_Herb"),
           .Picture = "Item_Herb",
           .Goods = "Item_Herb",
           .Lock = {.OpenKey = "Ability_Tab_Herb"},
           .Dot = GlobalMenu_Ability_Tab_Herb,
           .Shows = "Tab_Content_Herb"},
          {.Key = "Tab_Button_Mastery",
           .Name = GetWord::Key("Lang_Ability_Inventory_UI_Tab_Mastery"),
           .Picture = "Item_Mastery_Point",
           .Goods = "Item_Mastery_Point",
           .Lock = {.OpenKey = "Content_Mastery", .Switch = FeatureGateEnum::Mastery},
           .Dot = GlobalMenu_Ability_Tab_Mastery,
           .Shows = "Tab_Content_Mastery"}};
}

}  // namespace

void AbilityInventoryUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Button_Level_Upgrade", &AbilityCheckSystem::IsStatPointLeft);
  MenuEntrySystem::OpenBy("Button_Level_Upgrade",
                          [] { AbilityInventoryUIMgr->OnOpenUI(TabContentEnum::Tab_Content_Stat_Point); });
  LightDots();
  TabRow::DarkenClosed(AllTabs());
}

void AbilityInventoryUIManager::OnInit() {
  const AbilitySTO& abilities = AbilitySTO::GetInstance();
  AddUI<AbilityListUIManager>(TabContentOf(TabContentEnum::Tab_Content_Gold)).OnInit(GoldAbility, abilities.GoldUpDic);
  AddUI<AbilityListUIManager>(TabContentOf(TabContentEnum::Tab_Content_Stat_Point))
      .OnInit(StatPointAbility, abilities.StatPointUpDic);
  AddUI<ArtifactTabUIManager>(TabContentOf(TabContentEnum::Tab_Content_Artifact)).OnInit();
  AddUI<RiteTabUIManager>(TabContentOf(TabContentEnum::Tab_Content_Rite)).OnInit();
  AddUI<HerbTabUIManager>(TabContentOf(TabContentEnum::Tab_Content_Herb)).OnInit();
  AddUI<MasteryTabUIManager>(TabContentOf(TabContentEnum::Tab_Content_Mastery)).OnInit();

  GetTabs().Changed.Add({this, &AbilityInventoryUIManager::OnTabChosen});
  GetTabs().Show(AllTabs());
  OnTabChosen();
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &AbilityInventoryUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Currency).Click.Add(this, [this] { Alert::ItemInfo::Key(GetTabs().Chosen().Goods); });
}

void AbilityInventoryUIManager::LightDots() {
  const std::pair<NewIconObjectEnum, bool (*)()> dots[] = {
      {GlobalMenu_Ability_Tab_Gold, &AbilityCheckSystem::IsGoldWorthAVisit},
      {GlobalMenu_Ability_Tab_Statpoint, &AbilityCheckSystem::IsStatPointLeft},
      {GlobalMenu_Ability_Tab_Artifact, &ArtifactCheckSystem::IsPossibleMergeEvenOne},
      {GlobalMenu_Ability_Tab_Rite, &RiteCheckSystem::IsPossibleUpgradeEvenOne},
      {GlobalMenu_Ability_Tab_Herb, &HerbTraitCheckSystem::IsPossibleUpgradeEvenOne},
      {GlobalMenu_Ability_Tab_Mastery, &MasteryCheckSystem::IsPossibleUpgradeEvenOne}};
  for (const auto& [dot, isDue] : dots) {
    AlarmManager::LightWhile(dot, isDue);
    AlarmManager::LightWithAny(GlobalMenu_Ability, {dot});
  }
}

TabRow& AbilityInventoryUIManager::GetTabs() const {
  return TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs));
}

void AbilityInventoryUIManager::OnOpenUI(TabContentEnum tab) {
  ShowScreen({this, &AbilityInventoryUIManager::OnCloseUI});
  GetTabs().Choose(NameOf(tab));
}

void AbilityInventoryUIManager::OnCloseUI() {
  HideScreen({this, &AbilityInventoryUIManager::OnCloseUI});
}

void AbilityInventoryUIManager::OnTabChosen() {
  const std::string& currency = GetTabs().Chosen().Goods;
  ImageOf(ImageEnum::Set_Currency).SetPicture(GetSprite::ItemIcon(currency));
  ShowItemAmount(TextOf(TextEnum::Set_Currency_Amount), currency);
}

}  // namespace Tovalen

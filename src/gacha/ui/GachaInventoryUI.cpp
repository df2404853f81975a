#include "gacha/ui/GachaInventoryUI.h"

#include "common/items/GetSprite.h"
#include "common/open/Lock.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhileShown.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "gacha/ui/GachaTabs.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "partner/ui/GachaPartnerTab.h"

namespace Tovalen {

Screen<GachaInventoryUIManager> GachaInventoryUIMgr{"GachaInventoryUI"};

namespace {

constexpr double RefreshSeconds = 0.5;

struct GachaTab {
  std::string_view Button, OpenKey;
  NewIconObjectEnum Dot;
  std::string Ticket;
  std::string_view Screen;  // blank: it lies in this one
};

// In the order of the layout file.
const std::array<GachaTab, 4> AllTabs{{
    {"Tab_Button_Equipment", "Gacha_Tab_Equipment", NewIconObjectEnum::Gacha_Tab_Equipment,
     "Item_Gacha_Equipment_Ticket", ""},
    {"Tab_Button_Skill", "Gacha_Tab_Skill", NewIconObjectEnum::Gacha_Tab_Skill, "Item_Gacha_Skill_Ticket", ""},
    {"Tab_Button_Partner", "Gacha_Tab_Partner", NewIconObjectEnum::Gacha_Tab_Partner, "Item_Soul_Stone", ""},
    {"Tab_Button_Treasure_Box", "Gacha_Tab_Treasure_Box", NewIconObjectEnum::Gacha_Tab_TreasureBox, "",
     "TreasureBoxUI"},
}};

const GachaTab& TabAt(int index) {
  return AllTabs.at(static_cast<size_t>(index));
}

Lock LockOf(const GachaTab& tab) {
  return {.OpenKey = std::string(tab.OpenKey), .Screen = std::string(tab.Screen)};
}

}  // namespace

Tabs& GachaInventoryUIManager::GetTabs() const {
  return *ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>();
}

void GachaInventoryUIManager::OnInit() {
  AddUI<GachaEquipmentTab>(TabContentOf(TabContentEnum::Tab_Content_Equipment)).OnInit();
  AddUI<GachaSkillTab>(TabContentOf(TabContentEnum::Tab_Content_Skill)).OnInit();
  AddUI<GachaPartnerTab>(TabContentOf(TabContentEnum::Tab_Content_Partner)).OnInit();
  Tabs& tabs = GetTabs();
  tabs.Changed.Add({this, &GachaInventoryUIManager::OnTabChosen});
  tabs.Refuse = [](int index) { LockOf(TabAt(index)).IsOpenOrTell(); };
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &GachaInventoryUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_First_Item_Info).Click.Add({this, [this] {
                                                            Alert::ItemInfo::Key(TabAt(shownTab).Ticket);
                                                          }});
  OnTabChosen();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &GachaInventoryUIManager::OnRefreshTabs});
}

void GachaInventoryUIManager::OnOpenUI(std::string_view tab) {
  ShowScreen({this, &GachaInventoryUIManager::OnCloseUI});
  OnSelectTab(tab);
}

void GachaInventoryUIManager::OnSelectTab(std::string_view tab) {
  const auto found = std::ranges::find(AllTabs, tab, &GachaTab::Button);
  if (found == AllTabs.end()) return;
  const auto index = static_cast<int>(found - AllTabs.begin());
  LockOf(*found).IsOpen() ? GetTabs().Choose(index) : GetTabs().Refuse(index);
}

void GachaInventoryUIManager::OnTabChosen() {
  const GachaTab& tab = TabAt(GetTabs().Chosen());
  if (!tab.Screen.empty()) {
    GetTabs().Choose(shownTab);  // which is here again when that window is closed
    return UIManager::GetInstance().Open(tab.Screen);
  }
  shownTab = GetTabs().Chosen();
  ImageOf(ImageEnum::Set_Ticket_Icon).SetPicture(GetSprite::ItemIcon(tab.Ticket));
  ShowItemAmount(TextOf(TextEnum::Set_Ticket_Amount), tab.Ticket);
}

void GachaInventoryUIManager::OnRefreshTabs() {
  Tabs& tabs = GetTabs();
  for (int i = 0; i < tabs.Count(); ++i) {
    const bool isLocked = !LockOf(TabAt(i)).IsOpen();
    tabs.Lock(i, isLocked);
    tabs.EntryAt(i).Find("Get_Lock")->SetActive(isLocked);
    tabs.EntryAt(i).Find("Get_Dot")->SetActive(!isLocked && AlarmManager::IsOn(TabAt(i).Dot));
  }
}

}  // namespace Tovalen

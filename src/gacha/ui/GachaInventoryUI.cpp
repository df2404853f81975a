#include "gacha/ui/GachaInventoryUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/PetSummonSTO.h"
#include "engine/ui/Widgets.h"
#include "gacha/ui/GachaPartnerSectionUI.h"
#include "gacha/ui/GachaTabs.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

Screen<GachaInventoryUIManager> GachaInventoryUIMgr{"GachaInventoryUI"};

namespace {

std::vector<Tab> AllTabs() {
  return {{.Key = "Tab_Button_Equipment",
           .Name = GetWord::Key("Lang_Gacha_Inventory_UI_Tab_Button_Equipment"),
           .Picture = "Icon_Weapon",
           .Goods = "Item_Gacha_Equipment_Ticket",
           .Lock = {.OpenKey = "Gacha_Tab_Equipment"},
           .Dot = NewIconObjectEnum::Gacha_Tab_Equipment,
           .Shows = "Tab_Content_Equipment"},
          {.Key = "Tab_Button_Skill",
           .Name = GetWord::Key("Lang_Gacha_Inventory_UI_Tab_Button_Skill"),
           .Picture = "Item_Skill_Active_18",
           .Goods = "Item_Gacha_Skill_Ticket",
           .Lock = {.OpenKey = "Gacha_Tab_Skill"},
           .Dot = NewIconObjectEnum::Gacha_Tab_Skill,
           .Shows = "Tab_Content_Skill"},
          {.Key = "Tab_Button_Partner",
           .Name = GetWord::Key("Lang_Gacha_Inventory_UI_Tab_Button_Partner"),
           .Picture = "Menu_Partners",
           .Goods = PetSummonSTO::GetInstance().PetSummonSettingUseData.Need_First_Item_Key,
           .Lock = {.OpenKey = "Gacha_Tab_Partner"},
           .Dot = NewIconObjectEnum::Gacha_Tab_Partner,
           .Shows = "Tab_Content_Partner"},
          {.Key = "Tab_Button_Treasure_Box",
           .Name = GetWord::Key("Lang_Gacha_Inventory_UI_Tab_Button_Treasure_Box"),
           .Picture = "Item_Treasure_Box_2",
           .Lock = {.OpenKey = "Gacha_Tab_Treasure_Box"},
           .Dot = NewIconObjectEnum::Gacha_Tab_TreasureBox,
           .Opens = "TreasureBoxUI"}};
}

}  // namespace

void GachaInventoryUIManager::OnGameStart() {
  TabRow::DarkenClosed(AllTabs());
}

void GachaInventoryUIManager::OnInit() {
  AddUI<GachaEquipmentSectionUI>(TabContentOf(TabContentEnum::Tab_Content_Equipment)).OnInit();
  AddUI<GachaSlotUIEntity>(TabContentOf(TabContentEnum::Tab_Content_Skill)).OnInit("Item_Gacha_Skill");
  AddUI<GachaPartnerSectionUI>(TabContentOf(TabContentEnum::Tab_Content_Partner)).OnInit();

  GetTabs().Changed.Add({this, &GachaInventoryUIManager::OnTabChosen});
  GetTabs().Show(AllTabs());
  OnTabChosen();
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &GachaInventoryUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_First_Item_Info).Click.Add(this, [this] {
    Alert::ItemInfo::Key(GetTabs().Chosen().Goods);
  });
}

TabRow& GachaInventoryUIManager::GetTabs() const {
  return TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs));
}

void GachaInventoryUIManager::OnOpenUI(std::string_view tab) {
  ShowScreen({this, &GachaInventoryUIManager::OnCloseUI});
  OnSelectTab(tab);
}

void GachaInventoryUIManager::OnSelectTab(std::string_view tab) {
  GetTabs().Choose(tab);
}

void GachaInventoryUIManager::OnTabChosen() {
  const std::string& ticket = GetTabs().Chosen().Goods;
  ImageOf(ImageEnum::Set_Ticket_Icon).SetPicture(GetSprite::ItemIcon(ticket));
  ShowItemAmount(TextOf(TextEnum::Set_Ticket_Amount), ticket);
}

}  // namespace Tovalen

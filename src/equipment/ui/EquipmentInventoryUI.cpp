#include "equipment/ui/EquipmentInventoryUI.h"

#include "common/items/GetItemInfo.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "equipment/Equipment.h"
#include "equipment/ui/EquipEnchantUI.h"
#include "equipment/ui/EquipmentView.h"
#include "item/ItemInventory.h"
#include "item/ItemUse.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "item/ui/Reveal.h"
#include "progress/ui/UpgradeView.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {

Screen<EquipmentInventoryUIManager> EquipmentInventoryUIMgr{"EquipmentInventoryUI"};

namespace {

using enum NewIconObjectEnum;

constexpr double RefreshSeconds = 0.5;

struct Kind {
  ItemTypeEnum Type;
  NewIconObjectEnum Dot;
};
constexpr Kind KindsOfTabs[] = {{ItemTypeEnum::Weapon, Equipment_Inventory_Tab_Weapon},
                                {ItemTypeEnum::Necklace, Equipment_Inventory_Tab_Necklace},
                                {ItemTypeEnum::Ring, Equipment_Inventory_Tab_Ring},
                                {ItemTypeEnum::Bracelet, Equipment_Inventory_Tab_Bracelet}};

// A section is a screen of its own, without a window. It lies over the room below the tabs, by an order above this one's.
std::vector<Tab> AllTabs() {
  return {{.Key = "Tab_Button_Equipment",
           .Name = GetWord::Key("Lang_Equipment_Inventory_UI_Tab_Equipment"),
           .Picture = "Icon_Armor",
           .Dot = Equipment_Inventory_Tab_Main_Equipment,
           .Shows = "Tab_Content_Equipment"},
          {.Key = "Tab_Button_Skill",
           .Name = GetWord::Key("Lang_Equipment_Inventory_UI_Tab_Skill"),
           .Picture = "Menu_Skill_Merge",
           .Lock = {.OpenKey = "Inventory_Tab_Skill"},
           .Dot = Equipment_Inventory_Tab_Skill,
           .Shows = "SkillInventorySectionUI"},
          {.Key = "Tab_Button_Skin",
           .Name = GetWord::Key("Lang_Equipment_Inventory_UI_Tab_Skin"),
           .Picture = "Menu_Costumes",
           .Lock = {.OpenKey = "Inventory_Tab_Costume"},
           .Shows = "SkinInventorySectionUI"},
          {.Key = "Tab_Button_Collection",
           .Name = GetWord::Key("Lang_Equipment_Inventory_UI_Tab_Collection"),
           .Picture = "Menu_Collections",
           .Lock = {.OpenKey = "Inventory_Tab_Collection"},
           .Dot = Equipment_Inventory_Tab_Collection,
           .Shows = "CollectionSectionUI"},
          {.Key = "Tab_Button_Inventory",
           .Name = GetWord::Key("Lang_Equipment_Inventory_UI_Tab_Inventory"),
           .Picture = "Menu_Bag",
           .Lock = {.OpenKey = "Inventory_Tab_Inventory"},
           .Dot = Equipment_Inventory_Tab_Inventory,
           .Shows = "Tab_Content_Inventory"}};
}

}  // namespace

void EquipmentInventoryUIManager::OnGameStart() {
  for (const Kind& tab : KindsOfTabs) {
    AlarmManager::LightWhile(tab.Dot, [kind = tab.Type] { return EquipmentCheckSystem::IsSomethingToDo(kind); });
    AlarmManager::LightWithAny(Equipment_Inventory_Tab_Main_Equipment, {tab.Dot});
  }
  AlarmManager::LightWhile(Equipment_Inventory_Tab_Inventory, &ItemUseSystem::IsPossibleUseEvenOne);
  for (const Tab& tab : AllTabs()) AlarmManager::LightWithAny(GlobalMenu_Equipment, {tab.Dot});
  TabRow::DarkenClosed(AllTabs());
}

void EquipmentInventoryUIManager::OnInit() {
  GetMainTabs().Changed.Add({this, &EquipmentInventoryUIManager::OnMainTabChange});
  GetMainTabs().Show(AllTabs());
  Button& enchant = ButtonOf(ButtonEnum::Upgrade_Button);
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &EquipmentInventoryUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Recommend_Equip).Click.Add({this, &EquipmentInventoryUIManager::OnRecommendButton});
  ButtonOf(ButtonEnum::Button_Batch_Merge_Equipment)
      .Click.Add({this, &EquipmentInventoryUIManager::OnBatchMergeButton});
  enchant.Click.Add({this, &EquipmentInventoryUIManager::OnEnchantButton});
  ButtonExtension::OnAddButtonRepeat(enchant);
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Changed.Add({this, &EquipmentInventoryUIManager::OnKindChange});
  GetObject().Find("Slot_Chosen")->Find("Item_Button")->Get<Button>()->Click.Add(this, [this] {
    OnSlotClick(chosenKey);
  });
  ShowItemAmount(TextOf(TextEnum::Set_Stone_Amount), "Item_Enchant_Stone");

  Object& bag = SlotContentOf(SlotContentEnum::Slot_Content_Inventory);
  bagSlots.Make(
      "ItemSlot", bag,
      [](EquipmentSlotUIEntity& slot) {
        Button& button = *slot.GetObject().Find("Item_Button")->Get<Button>();
        button.Click.Add(&slot, [&slot] { Alert::ItemInfo::Key(slot.ItemKey, true); });
      },
      [](EquipmentSlotUIEntity& slot, const ItemInventoryStruct& item) {
        slot.ItemKey = item.ItemKey;
        Kit::Item shown = Kit::ItemOf(item.ItemKey, item.Amount);
        shown.CanClaim = ItemUseSystem::GetMostTimes(item.ItemKey) > 0;
        Kit::Fill(slot.GetObject(), shown);
      });
  UpdateWhileShown(bag, RefreshSeconds, {this, &EquipmentInventoryUIManager::OnRefreshBag});

  slots.Make(
      "LadderSlot", SlotContentOf(SlotContentEnum::Slot_Content_Equipment),
      [this](EquipmentSlotUIEntity& slot) {
        Button& button = *slot.GetObject().Find("Item_Button")->Get<Button>();
        button.Click.Add(this, [this, &slot] { OnSlotClick(slot.ItemKey); });
      },
      [this](EquipmentSlotUIEntity& slot, const std::string& itemKey) { FillSlot(slot, itemKey); });
  UpdateWhileShown(SlotContentOf(SlotContentEnum::Slot_Content_Equipment), RefreshSeconds,
                   {this, &EquipmentInventoryUIManager::OnRefreshUI});  // the fight goes on, and stones come in
}

TabRow& EquipmentInventoryUIManager::GetMainTabs() const {
  return TabRow::In(ObjectOf(GetObjectEnum::Get_Main_Tabs));
}

void EquipmentInventoryUIManager::OnOpenUI() {
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Choose(0);
  OnKindChange();
  ShowScreen({this, &EquipmentInventoryUIManager::OnCloseUI});
  GetMainTabs().Choose("Tab_Button_Equipment");
  OnMainTabChange();
}

void EquipmentInventoryUIManager::OnCloseUI() {
  HideScreen({this, &EquipmentInventoryUIManager::OnCloseUI});
}

void EquipmentInventoryUIManager::OnMainTabChange() {
  const LiveText& name = GetMainTabs().Chosen().Name;  // kept since the start, perhaps in another language
  TextOf(TextEnum::Set_Title).SetText(LiveText::Of(name.Again));
  const bool isSection = !TabContentUIDic.Contains(GetMainTabs().Chosen().Shows);
  ObjectOf(GetObjectEnum::Get_Section_Room).SetActive(isSection);
}

void EquipmentInventoryUIManager::OnRefreshBag() {
  std::vector<ItemInventoryStruct> items = ItemInventoryRecordSystem::GetConsumeItemFromInventory();
  std::ranges::stable_partition(
      items, [](const ItemInventoryStruct& item) { return ItemUseSystem::GetMostTimes(item.ItemKey) > 0; });
  bagSlots.Show(std::move(items));
  ObjectOf(GetObjectEnum::Get_Inventory_Empty).SetActive(bagSlots.Rows().empty());
}

void EquipmentInventoryUIManager::OnKindChange() {
  kind = KindsOfTabs[ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Chosen()].Type;
  chosenKey = EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(kind);
  if (chosenKey.empty()) chosenKey = EquipmentInfoSystem::GetEquipmentKeyByIndexNo(kind, 1);
  OnRefreshUI();
}

void EquipmentInventoryUIManager::OnRefreshUI() {
  slots.Show(EquipmentInfoSystem::GetEquipmentInfoDic(kind).Keys());
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Hero), "");
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Camper), "");
  FillChosen();
  FillButtons();
}

void EquipmentInventoryUIManager::FillButtons() {
  const bool canMerge = EquipmentMergeSystem::IsPossibleMergeEvenOne(kind);
  const bool canWear = EquipmentEquipSystem::IsBetterItemOwned(kind);
  ButtonOf(ButtonEnum::Button_Batch_Merge_Equipment).SetStyle(canMerge ? "gold" : "off");  // they tell why
  ButtonOf(ButtonEnum::Button_Recommend_Equip).SetStyle(!canWear ? "off" : canMerge ? "blue" : "gold");
  ButtonOf(ButtonEnum::Upgrade_Button).SetStyle(canMerge || canWear ? "blue" : "gold");
}

void EquipmentInventoryUIManager::OnChoose(const std::string& itemKey) {
  chosenKey = itemKey;
  OnRefreshUI();
}

void EquipmentInventoryUIManager::OnSlotClick(const std::string& itemKey) {
  if (itemKey == chosenKey) return EquipEnchantUIMgr->OnOpenUI(itemKey);
  OnChoose(itemKey);
}

void EquipmentInventoryUIManager::OnEnchantButton() {
  if (!EquipmentView::OnEnchant(chosenKey, GetObject())) return;
  FillChosen();  // the slots of the ladder stay as they are: a held button comes here with every frame
  FillButtons();
}

void EquipmentInventoryUIManager::OnRecommendButton() {
  if (!EquipmentEquipSystem::OnRecommendEquip(kind)) {
    return Alert::FlowNotice::Key("Lang_Equipment_Inventory_UI_Alert_Nothing_Better");
  }
  OnChoose(EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(kind));
  Alert::FlowNotice::Key("Lang_Equipment_Inventory_UI_Alert_Equipment_Changed");
}

void EquipmentInventoryUIManager::OnBatchMergeButton() {
  const NeverOwned before;
  const ItemAmounts made = EquipmentMergeSystem::OnBatchMerge(kind);
  OnRefreshUI();
  if (made.empty()) return Alert::FlowNotice::Key("Lang_Equipment_Inventory_UI_Batch_Merge_None");
  Alert::ItemGet::Reveal(made, before, "Lang_Equipment_Inventory_UI_Batch_Merge_Complete");
}

void EquipmentInventoryUIManager::FillSlot(EquipmentSlotUIEntity& slot, const std::string& itemKey) {
  slot.ItemKey = itemKey;
  Kit::Item item = EquipmentView::SlotOf(itemKey);
  item.IsChosen = itemKey == chosenKey;
  Kit::Fill(*slot.GetObject().Find("Slot_Item"), item);
  EquipmentView::FillCopies(slot.GetObject(), itemKey);
  slot.GetObject().Find("Get_Can_Grow")->SetActive(EquipmentMergeSystem::GetMaxMergeCount(itemKey) > 0);
}

void EquipmentInventoryUIManager::FillChosen() {
  Kit::Item item = EquipmentView::SlotOf(chosenKey);
  item.Number.clear();
  Kit::Fill(*GetObject().Find("Slot_Chosen"), item);
  EquipmentView::FillWhyNotWorn(GetObject(), chosenKey);
  TextOf(TextEnum::Set_Name).SetText(GetWord::ItemName(chosenKey));
  TextOf(TextEnum::Set_Level).SetText(UpgradeView::LevelText(EquipmentEnchant, chosenKey));

  const EquipmentInfo& info = EquipmentInfoSystem::GetEquipmentInfo(chosenKey);
  Kit::Fill(*GetObject().Find("Slot_Worn_Stat"), EquipmentView::StatsOf(chosenKey, info.Equip_Stat_Key).at(0));
  Kit::Stat owned = EquipmentView::StatsOf(chosenKey, info.Endowment_Stat_Key).at(0);
  owned.Name = GetWord::Key("Lang_Equip_Enchant_UI_Endowment_Effect");
  Kit::Fill(*GetObject().Find("Slot_Owned_Stat"), owned);
  UpgradeView::FillCost(TextOf(TextEnum::Set_Cost), ButtonOf(ButtonEnum::Upgrade_Button), EquipmentEnchant, chosenKey);
}

}  // namespace Tovalen

#include "dragon/ui/DragonInventoryUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/HelpSTO.h"
#include "dragon/Dragon.h"
#include "dragon/ui/DragonEnchantUI.h"
#include "dragon/ui/DragonView.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/ItemUse.h"
#include "item/ui/ItemToasts.h"
#include "progress/MenuEntries.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {

Screen<DragonInventoryUIManager> DragonInventoryUIMgr{"DragonInventoryUI"};

namespace {

constexpr double RefreshSeconds = 1;  // goods of a dungeon may come in meanwhile

}  // namespace

void DragonInventoryUIManager::OnGameStart() {
  MenuEntrySystem::DotWhile("Button_Dragon_Raising", &DragonCheckSystem::IsPossibleMergeOrLevelUpEvenOne);
}

void DragonInventoryUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &DragonInventoryUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Dragon_Inventory); });
  ButtonOf(ButtonEnum::Button_Hatch).Click.Add({this, &DragonInventoryUIManager::OnHatchButton});
  ButtonOf(ButtonEnum::Button_Batch_Merge).Click.Add({this, &DragonInventoryUIManager::OnBatchMergeButton});
  ButtonOf(ButtonEnum::Flying_Button).Click.Add([] {
    DragonEnchantUIMgr->OnOpenUI(DragonInventoryRecordSystem::GetEquipDragonKey());
  });
  ShowItemAmount(TextOf(TextEnum::Set_Feed_Amount), "Item_Dragon_Feed");
  stats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Stats), nullptr,
             [](UIBase& slot, const Kit::Stat& stat) { Kit::Fill(slot.GetObject(), stat); });
  slots.Make(
      "GearSlot", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](DragonInventorySlotUIEntity& slot) {
        Button& button = *slot.GetObject().Find("Item_Button")->Get<Button>();
        button.Click.Add(this, [&slot] { DragonEnchantUIMgr->OnOpenUI(slot.DragonKey); });
      },
      [](DragonInventorySlotUIEntity& slot, const std::string& dragonKey) {
        slot.DragonKey = dragonKey;
        Kit::Item item = DragonView::SlotOf(dragonKey);
        item.CanGrow = DragonMergeSystem::GetMaxMergeCount(dragonKey) > 0 ||
                       Upgrade::Check(DragonEnchant, dragonKey) == UpgradeState::Possible;
        Kit::Fill(*slot.GetObject().Find("Slot_Item"), item);
        Kit::FillCopies(slot.GetObject(), ItemInventoryRecordSystem::GetItemAmount(dragonKey),
                        DragonInfoSystem::GetDragonInfo(dragonKey).Merge_Need_Amount);
      });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &DragonInventoryUIManager::OnRefreshUI});
}

void DragonInventoryUIManager::OnOpenUI() {
  ShowScreen({this, &DragonInventoryUIManager::OnCloseUI});
}

void DragonInventoryUIManager::OnCloseUI() {
  HideScreen({this, &DragonInventoryUIManager::OnCloseUI});
}

void DragonInventoryUIManager::OnRefreshUI() {
  slots.Show(DragonInfoSystem::GetAllDragonKeyList());
  FillFlying();
  FillButtons();
}

void DragonInventoryUIManager::FillFlying() {
  const std::string flying = DragonInventoryRecordSystem::GetEquipDragonKey();
  const bool isAnyOwned = DragonInventoryRecordSystem::GetHighestOwnedDragonGrade() > 0;
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Avatar), "");
  ButtonOf(ButtonEnum::Flying_Button).Enabled = !flying.empty();
  ImageOf(ImageEnum::Set_Flying).SetPicture(flying.empty() ? "" : GetSprite::ItemIcon(flying));
  TextOf(TextEnum::Set_Flying_Badge).GetObject().SetActive(!flying.empty());
  TextOf(TextEnum::Set_Flying_Level).GetObject().SetActive(!flying.empty());
  if (flying.empty()) {
    TextOf(TextEnum::Set_Flying_Name)
        .SetText(GetWord::Key(isAnyOwned ? "Lang_Dragon_Inventory_UI_Nobody" : "Lang_Dragon_Inventory_UI_None_Owned"));
    return stats.Show({});
  }
  TextOf(TextEnum::Set_Flying_Name).SetText(GetWord::ItemName(flying));
  TextOf(TextEnum::Set_Flying_Badge).SetText(GetWord::Key("Lang_Dragon_Enchant_UI_Flying"));
  TextOf(TextEnum::Set_Flying_Level).SetText(GetWord::Key("Lang_Default_UI_Lv_Dot", {DragonEnchant.GetLevel(flying)}));
  std::vector<Kit::Stat> now = DragonView::StatsOf(flying, &DragonStatSystem::AddFlying);
  for (Kit::Stat& stat : now) stat.After = "";
  stats.Show(std::move(now));
}

// Whoever has no egg is shown where they are found.
void DragonInventoryUIManager::FillButtons() {
  const bool canMerge = DragonCheckSystem::IsPossibleMergeEvenOne();
  ButtonOf(ButtonEnum::Button_Batch_Merge).SetStyle(canMerge ? "gold" : "off");  // a press tells why
  ButtonOf(ButtonEnum::Button_Hatch).SetStyle(canMerge ? "blue" : "gold");
  const std::string egg = DragonInventoryRecordSystem::GetNextEgg();
  ImageOf(ImageEnum::Set_Egg).SetPicture(egg.empty() ? "Menu_Exploration" : GetSprite::ItemIcon(egg));
  if (egg.empty()) return TextOf(TextEnum::Set_Hatch).SetText(GetWord::Key("Lang_Open_Content_World_Exploration"));
  TextOf(TextEnum::Set_Hatch).SetText(LiveText::Of([amount = ItemInventoryRecordSystem::GetItemAmount(egg)] {
    return GetWord::Key("Lang_Dragon_Inventory_UI_Hatch") + " ×" + GetWord::ShortNumberNoDot(amount);
  }));
}

void DragonInventoryUIManager::OnHatchButton() {
  const std::string egg = DragonInventoryRecordSystem::GetNextEgg();
  if (egg.empty()) return MenuEntrySystem::OnGo("Button_World_Exploration");
  if (ItemUseSystem::OnUse(egg, INT64_MAX)) OnRefreshUI();  // all of this kind
}

void DragonInventoryUIManager::OnBatchMergeButton() {
  const ItemAmounts made = DragonMergeSystem::OnBatchMergeAll();
  OnRefreshUI();
  Alert::FlowNotice::Key(made.empty() ? "Lang_Dragon_Inventory_UI_Batch_Merge_None"
                                      : "Lang_Dragon_Inventory_UI_Batch_Merge_Complete");
  Alert::ItemGet::ToastList(made);
  ToastGetBestItemUIMgr->OnOpenUI();
}

}  // namespace Tovalen

#include "equipment/ui/EquipEnchantUI.h"

#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/records/ItemRecords.h"
#include "engine/ui/Widgets.h"
#include "equipment/Equipment.h"
#include "equipment/ui/EquipmentInventoryUI.h"
#include "equipment/ui/EquipmentView.h"
#include "item/ItemInfoSystem.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/ui/UpgradeView.h"

namespace Tovalen {

Screen<EquipEnchantUIManager> EquipEnchantUIMgr{"EquipEnchantUI"};

namespace {

constexpr double RefreshSeconds = 0.5;

}  // namespace

void EquipEnchantUIManager::OnInit() {
  Button& enchant = ButtonOf(ButtonEnum::Upgrade_Button);
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &EquipEnchantUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Left_Tab_Enchant_Button).Click.Add(this, [this] {
    OnShowOther(EquipmentInfoSystem::GetPrevItemKeyOrNull(currentItemKey));
  });
  ButtonOf(ButtonEnum::Right_Tab_Enchant_Button).Click.Add(this, [this] {
    OnShowOther(EquipmentInfoSystem::GetNextItemKeyOrNull(currentItemKey));
  });
  enchant.Click.Add({this, &EquipEnchantUIManager::OnItemUpgradeButton});
  ButtonExtension::OnAddButtonRepeat(enchant);
  ButtonOf(ButtonEnum::Equip_Button).Click.Add({this, &EquipEnchantUIManager::OnItemEquipButton});
  ButtonOf(ButtonEnum::Merge_Button).Click.Add({this, &EquipEnchantUIManager::OnItemMergeButton});

  const auto fill = [](UIBase& slot, const Kit::Stat& stat) { Kit::Fill(slot.GetObject(), stat); };
  wornStats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Equip_Effect), nullptr, fill);
  ownedStats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Endowment_Effect), nullptr, fill);
  ShowItemAmount(TextOf(TextEnum::Set_Stone_Amount), "Item_Enchant_Stone");
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &EquipEnchantUIManager::OnRefreshUI});
}

void EquipEnchantUIManager::OnOpenUI(const std::string& itemKey) {
  currentItemKey = itemKey;
  OnRefreshUI();
  ShowPopup({this, &EquipEnchantUIManager::OnCloseUI});
}

void EquipEnchantUIManager::OnCloseUI() {
  if (EquipmentInventoryUIMgr.IsOpen()) EquipmentInventoryUIMgr->OnChoose(currentItemKey);
  HidePopup({this, &EquipEnchantUIManager::OnCloseUI});
}

void EquipEnchantUIManager::OnRefreshUI() {
  const EquipmentInfo& info = EquipmentInfoSystem::GetEquipmentInfo(currentItemKey);
  Kit::Fill(*GetObject().Find("Slot_Item"), EquipmentView::SlotOf(currentItemKey));
  Alert::ItemInfo::WhenPressed(*GetObject().Find("Slot_Item"), currentItemKey);
  EquipmentView::FillCopies(GetObject(), currentItemKey);
  EquipmentView::FillWhyNotWorn(GetObject(), currentItemKey);
  TextOf(TextEnum::Set_Name).SetText(GetWord::ItemName(currentItemKey));
  TextOf(TextEnum::Set_Grade).SetText(ItemInfoSystem::GetClassGradeNameByLanguage(currentItemKey));
  TextOf(TextEnum::Set_Level).SetText(UpgradeView::LevelText(EquipmentEnchant, currentItemKey));
  wornStats.Show(EquipmentView::StatsOf(currentItemKey, info.Equip_Stat_Key));
  ownedStats.Show(EquipmentView::StatsOf(currentItemKey, info.Endowment_Stat_Key));
  UpgradeView::FillCost(TextOf(TextEnum::Set_Cost), ButtonOf(ButtonEnum::Upgrade_Button), EquipmentEnchant,
                        currentItemKey);

  const ItemInventoryData* row = EquipmentInventoryRecordSystem::GetEquipmentItemDataOrDefault(currentItemKey);
  const bool isWorn = row && row->IsEquip;
  TextOf(TextEnum::Set_Wear)
      .SetText(GetWord::Key(isWorn ? "Lang_Equipment_Inventory_UI_Worn" : "Lang_Equip_Enchant_UI_Equip_Button"));
  ButtonOf(ButtonEnum::Equip_Button).Interactable = row && row->IsGet && !isWorn;
  ButtonOf(ButtonEnum::Merge_Button)
      .SetStyle(EquipmentMergeSystem::GetMaxMergeCount(currentItemKey) > 0 ? "blue" : "off");
  ButtonOf(ButtonEnum::Left_Tab_Enchant_Button).Interactable =
      !EquipmentInfoSystem::GetPrevItemKeyOrNull(currentItemKey).empty();
  ButtonOf(ButtonEnum::Right_Tab_Enchant_Button).Interactable =
      !EquipmentInfoSystem::GetNextItemKeyOrNull(currentItemKey).empty();
}

void EquipEnchantUIManager::OnShowOther(const std::string& itemKey) {
  if (itemKey.empty()) return;
  currentItemKey = itemKey;
  OnRefreshUI();
}

void EquipEnchantUIManager::OnItemUpgradeButton() {
  if (EquipmentView::OnEnchant(currentItemKey, GetObject())) OnRefreshUI();
}

void EquipEnchantUIManager::OnItemEquipButton() {
  if (!EquipmentEquipSystem::OnEquipAndShow(currentItemKey)) return;
  Alert::FlowNotice::Key("Lang_Equip_Enchant_UI_Button_Equip_Complete");
  OnCloseUI();
}

void EquipEnchantUIManager::OnItemMergeButton() {
  if (!EquipmentMergeSystem::OnItemMerge(currentItemKey, 1, GainToast::Reveal)) {
    return Alert::FlowNotice::Key("Lang_Equipment_Inventory_UI_Batch_Merge_None");
  }
  OnRefreshUI();
}

}  // namespace Tovalen

#include "partner/ui/PartnerGearEquipUI.h"

#include "common/open/Lock.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/records/InventoryRecords.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "partner/PartnerGear.h"
#include "partner/ui/PartnerForgeUI.h"
#include "partner/ui/PartnerGearEnchantUI.h"
#include "partner/ui/PartnerInfoUI.h"

namespace Tovalen {

Screen<PartnerGearEquipUIManager> PartnerGearEquipUIMgr{"PartnerGearEquipUI"};

void PartnerGearEquipSlotUIEntity::OnUpdateUI(const std::string& pieceKey, std::string_view partnerKey) {
  const PartnerGearInventoryData& gear = *PartnerGearRecordSystem::GetGear(pieceKey);
  PieceKey = pieceKey;
  Kit::Item item = Kit::ItemOf(gear.ItemKey);
  item.Amount = std::string(GetWord::Key("Lang_Default_UI_Level_N", {int(gear.GearEnchantLevel)}));
  Object& picture = *GetObject().Find("Slot_Item");
  Kit::Fill(picture, item);
  Alert::ItemInfo::WhenPressed(picture, gear.ItemKey);
  TextOf(TextEnum::Set_Item_Name).SetText(GetWord::ItemName(gear.ItemKey));
  TextOf(TextEnum::Set_Item_Stat)
      .SetText(PartnerGearInfoSystem::GetPartnerGearStatSummaryLine(gear.ItemKey, gear.GearEnchantLevel));
  const bool isWorn = gear.EquippedPartnerKey == partnerKey;
  TextOf(TextEnum::Set_Equip)
      .SetText(GetWord::Key(isWorn ? "Lang_Partner_Gear_Equip_Slot_UI_Button_Unequip"
                                   : "Lang_Partner_Gear_Equip_Slot_UI_Button_Equip"));
  const bool isBest =
      pieceKey == PartnerGearCheckSystem::GetRecommendedPartnerGearInstance(partnerKey, gear.PartnerGearItemType);
  ButtonOf(ButtonEnum::Button_Equip).SetStyle(isWorn ? "grey" : isBest ? "gold" : "blue");
}

void PartnerGearEquipUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &PartnerGearEquipUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Forge).Click.Add(this, [] {
    if (!Lock{.OpenKey = "Content_Mystic_Workshop"}.IsOpenOrTell()) return;
    PartnerForgeUIMgr->OnOpenUI();
  });
  pieces.Make(
      "PartnerGearEquipSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](PartnerGearEquipSlotUIEntity& slot) {
        slot.ButtonOf(PartnerGearEquipSlotUIEntity::ButtonEnum::Button_Equip).Click.Add(&slot, [this, &slot] {
          OnEquipButton(slot.PieceKey);
        });
      },
      [this](PartnerGearEquipSlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key, currentPartnerKey); });
}

void PartnerGearEquipUIManager::OnOpenUI(std::string_view partnerKey, ItemTypeEnum slot) {
  currentPartnerKey = partnerKey;
  currentSlot = slot;
  OnRefreshUI();
  ShowPopup({this, &PartnerGearEquipUIManager::OnCloseUI});
}

void PartnerGearEquipUIManager::OnRefreshUI() {
  std::vector<std::string> keys = PartnerGearRecordSystem::GetEquippablePartnerGearList(currentPartnerKey, currentSlot);
  ObjectOf(GetObjectEnum::Get_Empty_Layer).SetActive(keys.empty());
  SlotContentOf(SlotContentEnum::Slot_Content_List).SetActive(!keys.empty());
  pieces.Show(std::move(keys));
}

// A piece that was taken off leaves nothing to enchant.
void PartnerGearEquipUIManager::OnEquipButton(const std::string& pieceKey) {
  ScreenInput::Get().TakeDoubleTap();
  if (PartnerGearRecordSystem::GetGear(pieceKey)->EquippedPartnerKey == currentPartnerKey) {
    PartnerGearRecordSystem::TryUnequip(pieceKey);
    PartnerGearEnchantUIMgr->OnCloseUI();
    OnRefreshUI();
  } else {
    PartnerGearRecordSystem::TryEquipToPartner(pieceKey, currentPartnerKey);
    if (PartnerGearEnchantUIMgr.IsOpen()) PartnerGearEnchantUIMgr->OnShow(pieceKey);
    OnCloseUI();
  }
  PartnerInfoUIMgr->OnRefreshUI();
}

}  // namespace Tovalen

#include "skill/ui/SkillView.h"

#include "common/items/GetSprite.h"
#include "common/words/GetWord.h"
#include "data/records/InventoryRecords.h"
#include "data/records/SkillRecords.h"
#include "data/tables/SkillSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "progress/MenuEntries.h"
#include "skill/SkillGrowth.h"
#include "skill/SkillInfo.h"
#include "skill/SkillSlots.h"

namespace Tovalen {

Kit::Item SkillView::SlotOf(std::string_view skillKey) {
  Kit::Item item = Kit::ItemOf(skillKey);
  item.IsOwned = SkillCheckSystem::IsGet(skillKey);
  if (item.IsOwned) {
    item.Amount = GetWord::Key("Lang_Default_UI_Lv_Dot", {SkillRecordSystem::GetSkillLevel(skillKey)});
  }
  return item;
}

std::string SkillView::ElementPicture(std::string_view skillKey) {
  const ActiveSkillInfo* skill = SkillInfoSystem::GetSkillInfo(skillKey);
  return GetSprite::Element(skill ? skill->Elemental_Type : ElementalEnum::None);
}

void SkillView::FillCopies(Object& slot, std::string_view skillKey) {
  const int64_t need = SkillUpgradeOrMergeSystem::GetNeedUpgradeOrMergeAmount(skillKey);
  const int64_t copies = ItemInventoryRecordSystem::GetItemAmount(skillKey);
  Image& gauge = *slot.Find("Set_Copies_Gauge")->Get<Image>();
  gauge.Fill = need > 0 ? std::min(static_cast<float>(copies) / static_cast<float>(need), 1.f) : 1;
  gauge.SetBox(copies < need ? "bar-gold" : "bar-green");
  Text& text = *slot.Find("Set_Copies")->Get<Text>();
  if (need == 0) return text.SetText(GetWord::Key("Lang_Default_UI_Max"));
  text.SetText(GetWord::ShortNumberNoDot(copies) + "/" + std::to_string(need));
}

void SkillView::OnGoToSummons() {
  MenuEntrySystem::OnGo("GachaUI_Button", "Tab_Button_Skill");
}

void SkillView::OnTouch(const UIBase& slot, const Action& action) {
  for (const std::string_view name : {"Item_Button", "Empty_Button"}) {
    Object* object = slot.GetObject().Find(name);
    if (!object) continue;
    object->Get<Button>()->Click.Add(action);
  }
}

void SkillView::FillCard(SkillCardUIEntity& card, const std::string& skillKey, int presetNumber) {
  card.SkillKey = skillKey;
  Object& object = card.GetObject();
  Kit::Item item = SlotOf(skillKey);
  if (SkillActiveSlotSystem::IsAlreadyEquip(skillKey, presetNumber)) {
    item.Badge = Kit::WornBadge;
  }
  Kit::Fill(*object.Find("Slot_Item"), item);
  object.Find("Set_Element")->Get<Image>()->SetPicture(ElementPicture(skillKey));
  object.Find("Set_Name")->Get<Text>()->SetText(GetWord::ItemName(skillKey));
  object.Find("Get_Can_Grow")
      ->SetActive(SkillCheckSystem::IsUpgradePossible(skillKey) || SkillCheckSystem::GetMaxMergeCount(skillKey) > 0);
  FillCopies(object, skillKey);
}

void SkillView::FillPresetSlot(SkillPresetSlotUIEntity& slot, int slotNum, int presetNumber) {
  slot.SlotNum = slotNum;
  const ActiveSkillRowData& row = SkillPresetSystem::GetPresetSlotData(presetNumber, slotNum);
  const bool isLocked = SkillActiveSlotSystem::IsLock(slotNum), isUsed = row.IsUse && !isLocked;
  Object& skill = *slot.GetObject().Find("Slot_Item");
  Object& empty = *slot.GetObject().Find("Slot_Empty");
  skill.SetActive(isUsed);
  empty.SetActive(!isUsed);
  if (isUsed) return Kit::Fill(skill, SlotOf(row.SkillItemKey));
  Object& hint = *empty.Find("Set_Hint");
  empty.Find("Set_Icon")->SetActive(isLocked);
  empty.Find("Set_Sign")->SetActive(!isLocked);
  hint.SetActive(isLocked);
  if (isLocked) hint.Get<Text>()->SetText(SkillActiveSlotSystem::LockOf(slotNum).Sign());
}

}  // namespace Tovalen

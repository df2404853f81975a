#include "skill/ui/SkillEquipUI.h"

#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "data/tables/SkillSTO.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "skill/SkillGrowth.h"
#include "skill/SkillSlots.h"

namespace Tovalen {

Screen<SkillEquipUIManager> SkillEquipUIMgr{"SkillEquipUI"};

void SkillEquipUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Back_Close).Click.Add({this, &SkillEquipUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Summon).Click.Add(&SkillView::OnGoToSummons);
  Tabs& tabs = *ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>();
  tabs.Changed.Add({this, &SkillEquipUIManager::OnRefreshUI});
  for (int i = 0; i < tabs.Count(); ++i) {
    tabs.EntryAt(i).GetInChildren<Text>()->SetText(GetWord::Key("Lang_Skill_Equip_UI_Preset_N", {i + 1}));
  }
  presetSlots.Make(
      "SkillPresetSlot", SlotContentOf(SlotContentEnum::Slot_Content_Equip_Skill),
      [this](SkillPresetSlotUIEntity& slot) {
        SkillView::OnTouch(slot, {this, [this, &slot] {
                                    if (!SkillActiveSlotSystem::LockOf(slot.SlotNum).IsOpenOrTell()) return;
                                    SkillActiveSlotSystem::OnPresetSlotClear(PresetNumber(), slot.SlotNum);
                                    OnRefreshUI();
                                  }});
      },
      [this](SkillPresetSlotUIEntity& slot, int slotNum) {
        SkillView::FillPresetSlot(slot, slotNum, PresetNumber());
        slot.GetObject().Find("Get_Take_Off")->SetActive(slot.GetObject().Find("Slot_Item")->IsActive());
      });
  cards.Make(
      "SkillCard", SlotContentOf(SlotContentEnum::Slot_Content_Skill),
      [this](SkillCardUIEntity& card) {
        SkillView::OnTouch(card, {this, [this, &card] { OnEquipButtonClick(card.SkillKey); }});
      },
      [this](SkillCardUIEntity& card, const std::string& skillKey) {
        SkillView::FillCard(card, skillKey, PresetNumber());
      });
}

int SkillEquipUIManager::PresetNumber() const {
  return ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Chosen() + 1;
}

void SkillEquipUIManager::OnOpenUI(int presetNumber) {
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Choose(std::max(presetNumber, 1) - 1);
  OnRefreshUI();
  ShowPopup({this, &SkillEquipUIManager::OnCloseUI});
}

void SkillEquipUIManager::OnCloseUI() {
  SkillPresetSystem::OnUseCurrentPreset();
  HidePopup({this, &SkillEquipUIManager::OnCloseUI});
}

void SkillEquipUIManager::OnEquipButtonClick(const std::string& skillKey) {
  if (SkillActiveSlotSystem::IsAlreadyEquip(skillKey, PresetNumber())) {
    return Alert::FlowNotice::Key("Lang_Equipment_Inventory_UI_Worn");
  }
  if (!SkillActiveSlotSystem::IsHaveEmptySlot(PresetNumber())) {
    return Alert::FlowNotice::Key("Lang_Skill_Equip_UI_Full");
  }
  SkillActiveSlotSystem::OnEquipToSlot(skillKey, PresetNumber());
  ScreenInput::Get().TakeDoubleTap();  // the next skill moves up to this place
  OnRefreshUI();
}

void SkillEquipUIManager::OnRefreshUI() {
  presetSlots.Show(SkillActiveSlotSystem::SlotNumbers());
  std::vector<std::string> owned = SkillSTO::GetInstance().ActiveDic.Keys();
  std::erase_if(owned, [](const std::string& skillKey) { return !SkillCheckSystem::IsGet(skillKey); });
  std::ranges::stable_partition(
      owned, [this](const std::string& key) { return !SkillActiveSlotSystem::IsAlreadyEquip(key, PresetNumber()); });
  const bool hasRoom = SkillActiveSlotSystem::IsHaveEmptySlot(PresetNumber());
  TextOf(TextEnum::Set_Equip_Notice)
      .SetText(GetWord::Key(owned.empty() ? "Lang_Skill_Equip_UI_Notice_Empty"
                            : hasRoom     ? "Lang_Skill_Equip_UI_Choice"
                                          : "Lang_Skill_Equip_UI_Full"));
  ButtonOf(ButtonEnum::Button_Summon).GetObject().SetActive(owned.empty());
  ObjectOf(GetObjectEnum::Get_Skills).SetActive(!owned.empty());
  cards.Show(std::move(owned));
}

}  // namespace Tovalen

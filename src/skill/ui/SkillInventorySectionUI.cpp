#include "common/ui/AlarmManager.h"
#include "common/ui/Screen.h"
#include "common/ui/WhileShown.h"
#include "data/tables/SkillSTO.h"
#include "engine/ui/Widgets.h"
#include "skill/SkillGrowth.h"
#include "skill/SkillSlots.h"
#include "skill/ui/SkillEnchantUI.h"
#include "skill/ui/SkillEquipUI.h"
#include "skill/ui/SkillUpgradeUI.h"
#include "skill/ui/SkillView.h"

namespace Tovalen {
namespace {

// All skills, with those of the current preset above them: a section of the gear screen.
class SkillInventorySectionUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Skill_Equip, Button_Skill_Summon, Button_Skill_Upgrade)
  WIDGETS(TextEnum, Set_Preset)
  WIDGETS(SlotContentEnum, Slot_Content_Preset, Slot_Content_Active_Skill)

  static void OnGameStart();
  void OnInit();

 private:
  void OnRefreshUI();
  void OnSkillEquipButtonClick();

  SlotList<SkillPresetSlotUIEntity, int> presetSlots;
  SlotList<SkillCardUIEntity, std::string> cards;
};

Screen<SkillInventorySectionUIManager> SkillInventorySectionUIMgr{"SkillInventorySectionUI"};

constexpr double RefreshSeconds = 0.5;

void SkillInventorySectionUIManager::OnGameStart() {
  using enum NewIconObjectEnum;
  AlarmManager::LightWhile(Skill_Inventory_Button_Upgrade, &SkillCheckSystem::IsPossibleUpgradeOrMerge);
  AlarmManager::LightWithAny(Equipment_Inventory_Tab_Skill, {Skill_Inventory_Button_Upgrade});
}

void SkillInventorySectionUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Skill_Equip).Click.Add({this, &SkillInventorySectionUIManager::OnSkillEquipButtonClick});
  ButtonOf(ButtonEnum::Button_Skill_Summon).Click.Add(&SkillView::OnGoToSummons);
  ButtonOf(ButtonEnum::Button_Skill_Upgrade).Click.Add([] { SkillUpgradeUIMgr->OnOpenUI(); });
  presetSlots.Make(
      "SkillPresetSlot", SlotContentOf(SlotContentEnum::Slot_Content_Preset),
      [this](SkillPresetSlotUIEntity& slot) {
        SkillView::OnTouch(slot, {this, &SkillInventorySectionUIManager::OnSkillEquipButtonClick});
      },
      [](SkillPresetSlotUIEntity& slot, int slotNum) {
        SkillView::FillPresetSlot(slot, slotNum, SkillPresetSystem::GetCurrentPresetNumber());
      });
  cards.Make(
      "SkillBook", SlotContentOf(SlotContentEnum::Slot_Content_Active_Skill),
      [](SkillCardUIEntity& card) {
        SkillView::OnTouch(card, {&card, [&card] { SkillEnchantUIMgr->OnOpenUI(card.SkillKey); }});
      },
      [](SkillCardUIEntity& card, const std::string& skillKey) {
        SkillView::FillCard(card, skillKey, SkillPresetSystem::GetCurrentPresetNumber());
      });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &SkillInventorySectionUIManager::OnRefreshUI});
}

void SkillInventorySectionUIManager::OnRefreshUI() {
  TextOf(TextEnum::Set_Preset).SetText("<picture=📖> " + std::to_string(SkillPresetSystem::GetCurrentPresetNumber()));
  presetSlots.Show(SkillActiveSlotSystem::SlotNumbers());
  cards.Show(SkillSTO::GetInstance().ActiveDic.Keys());
  const bool canGrow = SkillCheckSystem::IsPossibleUpgradeOrMerge();
  ButtonOf(ButtonEnum::Button_Skill_Upgrade).SetStyle(canGrow ? "gold" : "off");  // a press tells why
  ButtonOf(ButtonEnum::Button_Skill_Summon).SetStyle(canGrow ? "blue" : "gold");
}

void SkillInventorySectionUIManager::OnSkillEquipButtonClick() {
  SkillEquipUIMgr->OnOpenUI(SkillPresetSystem::GetCurrentPresetNumber());
}

}  // namespace
}  // namespace Tovalen

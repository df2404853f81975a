// Fills the presets: a touch on a skill puts it into the first free place, a touch on a place empties it. What changed
// in the current preset is in battle once this closes.
#pragma once

#include "common/ui/Screen.h"
#include "skill/ui/SkillView.h"

namespace Tovalen {

class SkillEquipUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Summon)
  WIDGETS(TextEnum, Set_Equip_Notice)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Skills)
  WIDGETS(SlotContentEnum, Slot_Content_Equip_Skill, Slot_Content_Skill)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(int presetNumber);
  void OnCloseUI();

 private:
  int PresetNumber() const;
  void OnEquipButtonClick(const std::string& skillKey);
  void OnRefreshUI();

  SlotList<SkillPresetSlotUIEntity, int> presetSlots;
  SlotList<SkillCardUIEntity, std::string> cards;
};

extern Screen<SkillEquipUIManager> SkillEquipUIMgr;

}  // namespace Tovalen

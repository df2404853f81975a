// All skills, with those of the current preset above them: a section of the gear screen.
#pragma once

#include "common/ui/Screen.h"
#include "skill/ui/SkillView.h"

namespace Tovalen {

class SkillInventorySectionUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Skill_Equip, Button_Skill_Summon, Button_Skill_Upgrade)
  WIDGETS(TextEnum, Set_Preset)
  WIDGETS(SlotContentEnum, Slot_Content_Preset, Slot_Content_Active_Skill)

  void OnInit();

 private:
  void OnRefreshUI();
  void OnSkillEquipButtonClick();

  SlotList<SkillPresetSlotUIEntity, int> presetSlots;
  SlotList<SkillCardUIEntity, std::string> cards;
};

extern Screen<SkillInventorySectionUIManager> SkillInventorySectionUIMgr;

}  // namespace Tovalen

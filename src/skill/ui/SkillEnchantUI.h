// All that one skill does, and its next level or merge.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"

namespace Tovalen {

class SkillEnchantUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button, Left_Tab_Enchant_Button, Right_Tab_Enchant_Button, Upgrade_Button)
  WIDGETS(TextEnum, Set_Skill_Name, Set_Skill_Class_Grade, Set_Skill_Level, Set_Skill_Description, Set_Merge_Notice,
          Set_Step, Set_Upgrade_Have_Need)
  WIDGETS(ImageEnum, Set_Elemental_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Stat_Current)
  WIDGETS(GetObjectEnum, Get_Upgrade_Particle)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(const std::string& skillKey);
  void OnCloseUI();

 private:
  void OnRefreshUI();
  void OnRefreshUpgradeButton();
  std::vector<Kit::Stat> Stats() const;
  void OnShowNeighbour(int step);
  void OnUpgradeButtonClick();

  std::string selectedSkillKey;
  SlotList<UIBase, Kit::Stat> stats;
};

extern Screen<SkillEnchantUIManager> SkillEnchantUIMgr;

}  // namespace Tovalen

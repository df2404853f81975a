// Raises all skills as far as their copies go, and shows what came of it: merges first, then levels.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "skill/SkillGrowth.h"

namespace Tovalen {

class SkillUpgradeUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(TextEnum, Set_Lang_Skill_Upgrade_UI_Notice_Merge)
  WIDGETS(SlotContentEnum, Slot_Content_Result)
  WIDGETS(WindowEnum, Window_Main)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  struct Result {
    std::string SkillKey, Text;
  };
  SlotList<UIBase, Result> results;
};

extern Screen<SkillUpgradeUIManager> SkillUpgradeUIMgr;

}  // namespace Tovalen

// Rites, as a tab of the growth window.
#pragma once

#include "progress/ui/UpgradeView.h"

namespace Tovalen {

class RiteBonusUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Open_Rite_Level, Set_Stat_Name, Set_Stat_Value)
};

class RiteTabUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Rite_Level, Set_Rite_Exp)
  WIDGETS(ImageEnum, Set_Rite_Exp_Gauge)
  WIDGETS(SlotContentEnum, Slot_Content_Rite, Slot_Content_Rite_Level_Stat)

  void OnInit();
  void OnDisable() override;  // the operators are told of all levels at once

 private:
  void OnRefreshUI();
  static void FillBonus(RiteBonusUIEntity& slot, int riteLevel);

  UpgradeList slots;
  SlotList<RiteBonusUIEntity, int> bonuses;
  std::vector<std::string> sessionUpgrades;  // a key for each level
};

}  // namespace Tovalen

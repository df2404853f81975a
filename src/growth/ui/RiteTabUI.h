// Rites, as a tab of the growth window.
#pragma once

#include "common/ui/GuidedUI.h"
#include "progress/ui/UpgradeView.h"

namespace Tovalen {

class RiteBonusUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Open_Rite_Level, Set_Stat_Name, Set_Stat_Value)
};

class RiteTabUIManager : public GuidedUI {
 public:
  WIDGETS(TextEnum, Set_Rite_Level, Set_Rite_Level_Word, Set_Rite_Exp)
  WIDGETS(GetObjectEnum, Get_Ring, Get_Bonuses)
  WIDGETS(SlotContentEnum, Slot_Content_Rite, Slot_Content_Rite_Level_Stat)

  void OnInit();
  void OnEnable() override;  // with the next bonus in sight
  void OnDisable() override;  // the operators are told of all levels at once
  Object* FindNextPress() const override;  // another rite, where the chosen one has its last level

 private:
  void OnChoose(const std::string& riteKey);
  void OnRefreshUI();
  Object& PartOf(std::string_view name, size_t place) const;  // "Rite_" and "Thread_" of a rite
  void FillSign(size_t place) const;
  static void FillBonus(RiteBonusUIEntity& slot, int riteLevel);

  std::vector<std::string> rites;  // in the order in which they open, which is that of their places on the cloth
  std::string chosen;
  UpgradeList slots;
  SlotList<RiteBonusUIEntity, int> bonuses;
  std::vector<std::string> sessionUpgrades;  // a key for each level
};

}  // namespace Tovalen

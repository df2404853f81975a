// All that one piece of gear gives, and all that can be done with it.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"

namespace Tovalen {

class EquipEnchantUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Left_Tab_Enchant_Button, Right_Tab_Enchant_Button, Upgrade_Button, Equip_Button,
          Merge_Button)
  WIDGETS(TextEnum, Set_Name, Set_Grade, Set_Level, Set_Stone_Amount, Set_Cost, Set_Wear)
  WIDGETS(SlotContentEnum, Slot_Content_Equip_Effect, Slot_Content_Endowment_Effect)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(const std::string& itemKey);
  void OnCloseUI();

 private:
  void OnRefreshUI();
  void OnShowOther(const std::string& itemKey);  // a blank key: there is no other
  void OnItemUpgradeButton();
  void OnItemEquipButton();
  void OnItemMergeButton();

  std::string currentItemKey;
  SlotList<UIBase, Kit::Stat> wornStats, ownedStats;
};

extern Screen<EquipEnchantUIManager> EquipEnchantUIMgr;

}  // namespace Tovalen

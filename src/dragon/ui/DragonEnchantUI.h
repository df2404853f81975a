// One dragon: what it gives, what peppers make of it, and whether it flies with the hero.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"
#include "dragon/ui/DragonView.h"

namespace Tovalen {

class DragonEnchantUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide, Button_Left_Item, Button_Right_Item, Button_Upgrade, Button_Equip)
  WIDGETS(TextEnum, Set_Item_Name, Set_Grade, Set_Item_Level, Set_Upgrade_Need_Item_Amount, Set_Equip)
  WIDGETS(ImageEnum, Set_Elemental_Icon)
  WIDGETS(GetObjectEnum, Get_Upgrade_Particle)
  WIDGETS(SlotContentEnum, Slot_Content_Equip_Effect, Slot_Content_Endowment_Effect, Slot_Content_Equip_Milestones,
          Slot_Content_Endowment_Milestones)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(const std::string& dragonKey);
  void OnCloseUI();
  Object* FindNextPress() const override;

 private:
  void OnRefreshUI();
  void OnClickUpgrade();
  void OnClickEquip();
  void OnClickAdjacent(int direction);
  std::string NeighbourKey(int direction) const;  // blank at either end

  std::string currentDragonKey;
  SlotList<UIBase, Kit::Stat> flyingStats, ownedStats;
  SlotList<UIBase, DragonView::Milestone> flyingMilestones, ownedMilestones;
};

extern Screen<DragonEnchantUIManager> DragonEnchantUIMgr;

}  // namespace Tovalen

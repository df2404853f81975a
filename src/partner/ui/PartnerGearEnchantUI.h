// One piece of partner gear, and its next level.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"

namespace Tovalen {

class PartnerGearEnchantUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Change, Button_Upgrade)
  WIDGETS(TextEnum, Set_Item_Name, Set_Item_Level, Set_Upgrade_Need_Amount, Set_Goods_Amount)
  WIDGETS(ImageEnum, Set_Goods_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Equip, Slot_Content_Level)
  WIDGETS(GetObjectEnum, Get_Enchant_Particle, Get_Change_Dot)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(const std::string& pieceKey);
  void OnShow(const std::string& pieceKey);
  void OnCloseUI() { HidePopup({this, &PartnerGearEnchantUIManager::OnCloseUI}); }
  Object* FindNextPress() const override;

 private:
  void OnRefreshStats();
  void OnUpgradeButton();

  std::string currentPieceKey;
  SlotList<UIBase, Kit::Stat> mainStats, bonusStats;
};

extern Screen<PartnerGearEnchantUIManager> PartnerGearEnchantUIMgr;

}  // namespace Tovalen

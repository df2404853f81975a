// One costume or weapon skin, tried on: what it gives, and the way to wear or to get it.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class SkinPopupUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button, Button_Left, Button_Right, Button_Equip, Button_Un_Equip, Button_Skin_Maker,
          Button_Shop)
  WIDGETS(TextEnum, Set_Skin_Name, Set_Skin_Grade, Set_Worn, Set_Skin_Description, Set_Stat_Effect_value, Set_Way)
  WIDGETS(GetObjectEnum, Get_Avatar)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(const std::string& itemKey);
  void OnCloseUI();

 private:
  void OnRefreshUI();
  void FillButtons();
  void OnShowNeighbour(int direction);
  std::string NeighbourKey(int direction) const;  // blank at either end
  void OnEquipButtonClick();
  void OnUnEquipButtonClick();
  void OnSkinMakerButtonClick();
  void OnShopButtonClick();

  std::string selectedItemKey;
};

extern Screen<SkinPopupUIManager> SkinPopupUIMgr;

}  // namespace Tovalen

// How often mileage is to be exchanged for the same goods.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class ExchangeItemSectionUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Amount_Down, Button_Amount_Up, Button_Close)
  WIDGETS(TextEnum, Set_Item_Name, Set_Amount)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Amount_Slider, Get_Item, Get_Price)

  void OnInit();
  void OnOpenUI(const std::string& shopKey);  // begins with as many as can be had
  void OnCloseUI();

 private:
  void OnMoveAmount(int by);
  void OnAmountChange();
  void OnApply();

  std::string selectedShopKey;
  int64_t selectedAmount = 0;
};

extern Screen<ExchangeItemSectionUIManager> ExchangeItemSectionUIMgr;

}  // namespace Tovalen

// What the removal of ads brings, for who still watches them.
#pragma once

#include "common/ui/Screen.h"
#include "item/ui/RewardRow.h"

namespace Tovalen {

class ShopAdRemovePopupUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Wall_Close, Button_Ad_Remove_Purchase)
  WIDGETS(TextEnum, Set_Mileage_Amount, Set_Price)
  WIDGETS(SlotContentEnum, Slot_Content_Immediately_Reward, Slot_Content_Daily_Post)
  WIDGETS(GetObjectEnum, Get_Mileage_Panel)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnAdRemovePurchaseButtonClick();

  RewardRow atOnce, daily;
};

extern Screen<ShopAdRemovePopupUIManager> ShopAdRemovePopupUIMgr;

}  // namespace Tovalen

// Partners in the hall of draws: the ways to draw them, and the gift for many draws.
#pragma once

#include "common/ui/UIBase.h"
#include "item/ui/RewardRow.h"

namespace Tovalen {

class GachaPartnerSectionUI : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Ad, Button_Bonus_Claim)
  WIDGETS(TextEnum, Set_Slot_Title, Set_Bonus_Title, Set_Bonus_Gauge_Count, Set_Gacha_Count_Ad, Set_Ad_Left)
  WIDGETS(ImageEnum, Set_Bonus_Gauge)
  WIDGETS(SlotContentEnum, Slot_Content_Bonus)
  WIDGETS(GetObjectEnum, Get_Stage, Get_Slot_Machine, Get_Bonus_New_Icon, Get_New_Icon_Ad_Layer)

  void OnInit();

 private:
  void OnRefreshUI();
  void FillBonus();
  void FillAd();
  void OnBonusButton();

  RewardRow gift;
};

}  // namespace Tovalen

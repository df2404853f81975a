// The tabs of the hall of draws.
#pragma once

#include "common/ui/SlotList.h"
#include "data/enums/ItemEnums.h"

namespace Tovalen {

// All of one draw: its chances and its level, what that pays, and the ways to draw.
class GachaSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Level_Reward, Gacha_Guide_Button, Ad_Gacha_Button)
  WIDGETS(TextEnum, Set_Gacha_Name, Set_Level, Set_Gauge_Text, Set_Ad_Name, Set_Ad_Left)
  WIDGETS(ImageEnum, Set_Gauge)
  WIDGETS(SlotContentEnum, Slot_Content_Odds)
  WIDGETS(GetObjectEnum, Get_Reward_Dot, Get_Ad_Gacha_New_Icon_Layer)

  void OnInit(const std::string& gachaKey);
  void OnRefreshUI();

 private:
  void ShowLevel(int level);

  std::string gachaKey;
  SlotList<UIBase, double> odds;
  int shownLevel = 0;
};

// Gear: what is worn, the free draws, and what follows a draw.
class GachaEquipmentSectionUI : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Batch_Equip, Button_Batch_Merge, Button_Equipment_Free, Button_Ad_Double)
  WIDGETS(TextEnum, Set_Free_Time, Set_Equipment_Free_Point)
  WIDGETS(ImageEnum, Set_Free_Gacha_Gauge_Fill, Set_Ad_Double_Icon)
  WIDGETS(GetObjectEnum, Get_Gacha, Get_Gacha_Amin_Icon, Get_Free_Dot)

  void OnInit();

 private:
  void OnRefreshUI();
  void FillWorn();
  void FillFree();
  void OnBatchMergeButton();
  void OnFreeButton();
  void OnShakeIcon();
  static void OnAdDoubleButton();
};

}  // namespace Tovalen

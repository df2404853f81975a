// The tabs of the hall of draws.
#pragma once

#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"
#include "data/enums/ItemEnums.h"

namespace Tovalen {

// All of one draw: its level, what that pays, and the ways to draw.
class GachaSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Level_Reward, Gacha_Guide_Button, Ad_Gacha_Button)
  WIDGETS(TextEnum, Set_Gacha_Name, Set_Level, Set_Gauge_Text, Set_Ad_Name, Set_Ad_Daily_Count, Set_Ad_Timer)
  WIDGETS(ImageEnum, Set_Item_Icon, Set_Gauge)
  WIDGETS(GetObjectEnum, Get_Reward_Dot, Get_Type_1_Dot, Get_Type_2_Dot)

  void OnInit(const std::string& gachaKey);
  void OnRefreshUI();

 private:
  void FillAd();

  std::string gachaKey;
};

// Gear: what is worn, the free draws, and what follows a draw.
class GachaEquipmentTab : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Batch_Equip, Button_Batch_Merge, Button_Equipment_Free, Button_Ad_Double)
  WIDGETS(TextEnum, Set_Free_Time, Set_Equipment_Free_Point)
  WIDGETS(ImageEnum, Set_Free_Gacha_Gauge_Fill, Set_Ad_Double_Icon)
  WIDGETS(GetObjectEnum, Get_Gacha, Get_Gacha_Amin_Icon)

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

// Skills, with the chances of each grade now and a level higher.
class GachaSkillTab : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Odds_Title)
  WIDGETS(SlotContentEnum, Slot_Content_Odds)
  WIDGETS(GetObjectEnum, Get_Gacha)

  void OnInit();

 private:
  void OnRefreshUI();

  SlotList<UIBase, Kit::Stat> odds;
  int shownLevel = 0;
};

}  // namespace Tovalen

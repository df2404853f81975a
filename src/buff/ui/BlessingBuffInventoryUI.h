// Switches blessings on: the first time for free, then for an ad.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class BlessingBuffInventorySlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Active)
  WIDGETS(TextEnum, Set_Name, Set_Stat_Value, Set_Ad_Exp_Gauge_Count, Set_Action, Set_Remain_Time)
  WIDGETS(GetObjectEnum, Get_Card, Get_Slider)

  void OnUpdateUI(const std::string& buffKey);
  std::string BuffKey;
};

class BlessingBuffInventoryUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Vip)
  WIDGETS(TextEnum, Set_Vip_Level, Set_Buff_Effect)
  WIDGETS(SlotContentEnum, Slot_Content_Inventory)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnRefreshUI();
  void OnBuffActiveButtonClick(const std::string& buffKey);

  SlotList<BlessingBuffInventorySlotUIEntity, std::string> slots;
};

extern Screen<BlessingBuffInventoryUIManager> BlessingBuffInventoryUIMgr;

}  // namespace Tovalen

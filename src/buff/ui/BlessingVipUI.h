// The VIP level: how far the next one is, what it gives, and its gift of the day.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"
#include "data/records/ItemRecords.h"

namespace Tovalen {

class BlessingVipUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Vip_Reward)
  WIDGETS(TextEnum, Set_Vip_Level, Set_Exp, Set_Lang_Blessing_Buff_Inventory_UI_Win_Notice, Set_Claim)
  WIDGETS(ImageEnum, Set_Exp_Gauge)
  WIDGETS(SlotContentEnum, Slot_Content_Vip_Effect, Slot_Content_Vip_Reward)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnRefreshUI();

  SlotList<UIBase, Kit::Stat> effects;
  SlotList<UIBase, ItemInventoryStruct> rewards;
};

extern Screen<BlessingVipUIManager> BlessingVipUIMgr;

}  // namespace Tovalen

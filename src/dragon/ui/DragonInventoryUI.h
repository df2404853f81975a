// All dragons, a row for each family, and above them the one that flies with the hero. Here they hatch and merge; a touch
// opens one to feed it.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"

namespace Tovalen {

class DragonInventorySlotUIEntity : public UIBase {
 public:
  std::string DragonKey;
};

class DragonInventoryUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide, Flying_Button, Button_Hatch, Button_Batch_Merge)
  WIDGETS(TextEnum, Set_Feed_Amount, Set_Flying_Name, Set_Flying_Badge, Set_Flying_Level, Set_Hatch)
  WIDGETS(ImageEnum, Set_Flying, Set_Egg)
  WIDGETS(GetObjectEnum, Get_Avatar)
  WIDGETS(SlotContentEnum, Slot_Content_Stats, Slot_Content_List)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  void OnRefreshUI();

 private:
  void OnHatchButton();
  void OnBatchMergeButton();
  void FillFlying();
  void FillButtons();

  SlotList<DragonInventorySlotUIEntity, std::string> slots;
  SlotList<UIBase, Kit::Stat> stats;
};

extern Screen<DragonInventoryUIManager> DragonInventoryUIMgr;

}  // namespace Tovalen

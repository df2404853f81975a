// The treasure boxes: found ones to open, and those that fill with time.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

// One kind of box. A found one shows how many there are, a filling one how long it takes.
class TreasureBoxSlotUIEntity : public UIBase {
 public:
  std::string BoxKey;
};

// All treasure boxes: those that the hero found, and those that fill by themselves.
class TreasureBoxUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide_Stage, Button_Guide_Ad)
  WIDGETS(TextEnum, Set_Next_Text, Set_Next_Time)
  WIDGETS(ImageEnum, Set_Next_Gauge)
  WIDGETS(SlotContentEnum, Slot_Content_Stage, Slot_Content_Time)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnRefreshUI();
  void OnOpenButton(const std::string& itemKey);
  void OnClaimButton(const std::string& boxKey);

  SlotList<TreasureBoxSlotUIEntity, std::string> stageSlots, timeSlots;
};

extern Screen<TreasureBoxUIManager> TreasureBoxUIMgr;

}  // namespace Tovalen

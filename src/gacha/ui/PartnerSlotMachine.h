// The slot machine beside the draw of partners. What a turn won is the player's at once; the reel only shows it.
#pragma once

#include "common/ui/SlotList.h"
#include "data/records/ItemRecords.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class PartnerSlotMachine : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Slot_Machine_Play, Button_Slot_Machine_Auto_Continue)
  WIDGETS(TextEnum, Set_Slot_Machine_Point, Set_Slot_Machine_Charge_Timer)
  WIDGETS(SlotContentEnum, Slot_Content_Slot_Machine)
  WIDGETS(GetObjectEnum, Get_Reel, Get_Auto_Play_Icon_Layer)  // and Lamp_1 and on, Get_Lever of the scene

  void OnInit();
  void OnDisable() override { SetAutoPlay(false); }

 private:
  void OnRefreshUI();
  void LightLamps(int64_t points, int64_t most);
  void OnPlayButton();
  Routine Play();
  void PullLever();
  void SetAutoPlay(bool isOn);
  void ShowReelAt(double place);  // counted in rewards

  SlotList<UIBase, ItemInventoryStruct> reel;
  size_t stoppedAt = 0;  // the reward in the middle
  bool isAutoPlay = false;
  Routine playing;
};

}  // namespace Tovalen

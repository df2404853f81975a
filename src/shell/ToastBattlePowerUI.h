// How much stronger, or weaker, the player has become: told over the field, and gone by itself.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// Changes in quick succession are told as one. Skills that nobody wears count in the battle power, but make nobody stronger.
class ToastBattlePowerUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Change_Power)
  WIDGETS(GetObjectEnum, Get_Box_Panel, Get_Up, Get_Down)

  void OnInit() {}
  void OnOpenUI();  // with each new reckoning of the battle power

 private:
  Routine WaitAndShow();
  void Show(double difference);

  double prevPower = 0;  // 0: none was read yet
  double prevIdlePower = 0;
  Routine changeHandle;
};

extern Screen<ToastBattlePowerUIManager> ToastBattlePowerUIMgr;

}  // namespace Tovalen

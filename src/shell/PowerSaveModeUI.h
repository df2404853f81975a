// A dark cover under which the game goes on fighting with next to nothing to draw. A slider, dragged to its end, lifts it.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class PowerSaveModeUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Timer)
  WIDGETS(GetObjectEnum, Get_Slider)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnBackKey() {}  // must not end it in a pocket
  void OnChangeSlider();
  void OnTick();

  int seconds = 0;
};

extern Screen<PowerSaveModeUIManager> PowerSaveModeUIMgr;

}  // namespace Tovalen

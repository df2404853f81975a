// Tells that a happy hour runs, and for how long: below the bar of the stage, with its gift.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class HotTimeUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Gift)
  WIDGETS(TextEnum, Set_Time, Set_Bonus)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI() { GetObject().SetActive(true); }
  void OnCloseUI() { GetObject().SetActive(false); }

 private:
  void OnRefreshUI();
};

extern Screen<HotTimeUIManager> HotTimeUIMgr;

}  // namespace Tovalen

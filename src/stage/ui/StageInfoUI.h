// Which stage is farmed in the main world, how far that is through its land and through
// its collection, and the button that takes the player on.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class StageInfoUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Stage_Info_Button, Button_Boss_Challenge, Button_Collection)
  WIDGETS(TextEnum, Set_Stage_World_Chapter, Set_Stage_Name, Set_Section, Set_Collection_Average_Level)
  WIDGETS(ImageEnum, Set_Boss, Set_Section_Slider, Set_Find, Set_Collection_Gauge)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { GetObject().SetActive(false); }
  void OnCallToBoss();  // the guide asks for the first one; later all are called to

 private:
  void OnRefreshCollection();
  void OnRefreshKills();
  static void OnBossChallengeButtonClick();

  bool isBossPointedOut = false;  // once a start
};

extern Screen<StageInfoUIManager> StageInfoUIMgr;

}  // namespace Tovalen

#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

// Which stage is farmed in the main world, how far that is through its land, and the button that takes the player on.
class StageInfoUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Boss_Challenge)
  WIDGETS(TextEnum, Set_Stage_World_Chapter, Set_Stage_Name, Set_Section)
  WIDGETS(ImageEnum, Set_Boss, Set_Section_Slider)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { GetObject().SetActive(false); }

 private:
  static void OnBossChallengeButtonClick();

  bool isBossPointedOut = false;  // once a start
};

inline Screen<StageInfoUIManager> StageInfoUIMgr{"StageInfoUI"};

}  // namespace Tovalen

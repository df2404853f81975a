#pragma once

#include "common/ui/UIBase.h"

namespace Tovalen {

// Which stage is farmed in the main world, and the button that takes the player on.
class StageInfoUIManager : public UIBase {
 public:
  static constexpr UINames Names{.ButtonEnum = "Button_Boss_Challenge",
                                 .TextEnum = "Set_Stage_World_Chapter Set_Stage_Name"};

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { GetObject().SetActive(false); }

 private:
  static void OnBossChallengeButtonClick();
};

}  // namespace Tovalen

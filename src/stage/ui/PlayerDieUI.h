// After a battle without a victory: how it ended, and the menus that make the player stronger. It stays until a touch, the
// next fight, or half a minute has passed. Who looks after something else during the fight hears of it later, unless another
// one is won until then.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Tween.h"

namespace Tovalen {

class PlayerDieUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Go_1, Button_Go_2, Button_Go_3, Button_Go_4)
  WIDGETS(TextEnum, Set_Title, Set_Boss_Count, Set_Desc_1, Set_Desc_2, Set_Desc_3, Set_Desc_4)

  void OnInit();
  void OnDefeat();
  void OnCloseUI();

  void OnFrame() override;

 private:
  void OnShow();
  void OnScreensChange();

  Tween fading;
};

extern Screen<PlayerDieUIManager> PlayerDieUIMgr;

}  // namespace Tovalen

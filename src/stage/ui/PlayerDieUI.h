#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Tween.h"

namespace Tovalen {

// After a lost battle: what would make the player stronger. It comes and goes by itself.
class PlayerDieUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Desc_1, Set_Desc_2, Set_Desc_3, Set_Desc_4)

  void OnInit();
  void OnFadeInOutUITween(double startSeconds, double delay, double endSeconds);
  void OnCloseUI() { GetObject().SetActive(false); }

 private:
  Tween fading;
};

inline Screen<PlayerDieUIManager> PlayerDieUIMgr{"PlayerDieUI"};

}  // namespace Tovalen

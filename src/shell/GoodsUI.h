// The gold and diamonds that the player has, in a corner of the play screen.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class GoodsUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Shop)
  WIDGETS(TextEnum, Set_Gold_Amount, Set_Diamond_Amount)
  WIDGETS(GetObjectEnum, Get_Gold, Get_Diamond)

  void OnInit();
  void OnOpenUI() { GetObject().SetActive(true); }
  void OnCloseUI() { GetObject().SetActive(false); }
};

extern Screen<GoodsUIManager> GoodsUIMgr;

}  // namespace Tovalen

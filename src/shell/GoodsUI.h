#pragma once

#include "common/ui/UIBase.h"

namespace Tovalen {

// The gold and diamonds that the player has, in a corner of the play screen.
class GoodsUIManager : public UIBase {
 public:
  static constexpr UINames Names{.ButtonEnum = "Button_Shop", .TextEnum = "Set_Gold_Amount Set_Diamond_Amount"};

  void OnInit() {}
  void OnOpenUI();
  void OnCloseUI();
};

}  // namespace Tovalen

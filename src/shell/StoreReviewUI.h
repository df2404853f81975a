// The sheet on which a store asks how the game is liked, where there is no store.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class StoreReviewUIManager : public UIBase {
 public:
  using WhenRated = std::function<void(int stars)>;  // 0: the player doesn't say

  WIDGETS(ButtonEnum, Close_Button, Star_1, Star_2, Star_3, Star_4, Star_5)

  void OnInit();
  void OnOpenUI(WhenRated whenRated);
  void OnCloseUI() { End(0); }

 private:
  void Light(int stars);
  Routine Rate(int stars);
  void End(int stars);

  WhenRated whenRated;
};

extern Screen<StoreReviewUIManager> StoreReviewUIMgr;

}  // namespace Tovalen

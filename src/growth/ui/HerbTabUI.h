// Herb traits, as a tab of the growth window.
#pragma once

#include "progress/ui/UpgradeView.h"

namespace Tovalen {

class HerbTabUIManager : public UIBase {
 public:
  WIDGETS(SlotContentEnum, Slot_Content_Trait_List)

  void OnInit();

 private:
  UpgradeList slots;
};

}  // namespace Tovalen

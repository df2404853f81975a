// Screens that lie around the fight: skills, pictures at the edges, the main menu, the joystick.
#pragma once

#include "common/ui/UIBase.h"

namespace Tovalen {

// Such a screen is shown while it is open and no other one needs its place. So a battle may open or close it under the
// chat, and what comes back is what the battle wants.
class FieldUI : public UIBase {
 public:
  void OnOpenUI() { Show(true, isAside); }
  void OnCloseUI() { Show(false, isAside); }
  void OnStepAside(bool aside) { Show(isWanted, aside); }

 private:
  void Show(bool wanted, bool aside) {
    isWanted = wanted;
    isAside = aside;
    GetObject().SetActive(isWanted && !isAside);
  }

  bool isWanted = false;
  bool isAside = false;
};

}  // namespace Tovalen

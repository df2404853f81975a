// Asks the player to close the game by hand, on devices where a game may not end itself. It stays.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class AppleShutdownUIManager : public UIBase {
 public:
  void OnInit() {}
  void OnOpenUI() { GetObject().SetActive(true); }
};

extern Screen<AppleShutdownUIManager> AppleShutdownUIMgr;

}  // namespace Tovalen

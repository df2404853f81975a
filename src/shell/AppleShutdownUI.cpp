#include "common/ui/Screen.h"

namespace Tovalen {
namespace {

// Asks the player to close the game by hand, on devices where a game may not end itself. It stays.
class AppleShutdownUIManager : public UIBase {
 public:
  void OnInit() {}
  void OnOpenUI() { GetObject().SetActive(true); }
};

Screen<AppleShutdownUIManager> AppleShutdownUIMgr{"AppleShutdownUI"};

}  // namespace
}  // namespace Tovalen

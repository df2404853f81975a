// The black cover that hides how one scene becomes another. While it is up, the player reads a tip.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class BlackWallUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Tip)
  WIDGETS(ImageEnum, Set_Compass)
  WIDGETS(WindowEnum, Window_Screen_Loading)

  void OnInit();

  // Fades in, stays, fades out. Called while it is up, it stays black and goes by the new times.
  void OnOpenFadeInOutBlackWallTween(double startSeconds, double delaySeconds, double endSeconds);
  void OnOpenPlainFade(double startSeconds, double delaySeconds, double endSeconds);  // the same, with nothing to read
  void OnOpenShortFade(double seconds);  // to black and back at once, unless it is up
  void OnCloseUI();

 private:
  void Start(double startSeconds, double delaySeconds, double endSeconds, bool withTip);
  Routine Fade(double startSeconds, double delaySeconds, double endSeconds);
  void SetNewTip();
  void ShowTip();

  bool isFade = false;
  bool hasTip = false;
  Routine fadeHandle;
};

extern Screen<BlackWallUIManager> BlackWallUIMgr;

}  // namespace Tovalen

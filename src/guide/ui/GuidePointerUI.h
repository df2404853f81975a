// A hand that shows what to press next. What is new stands alone in the light at first; a touch beside it lifts the
// shade, and the player is free again.
#pragma once

#include "common/ui/Screen.h"
#include "guide/GuidePointer.h"

namespace Tovalen {

class GuidePointerUIManager : public UIBase {
 public:
  WIDGETS(GetObjectEnum, Get_Light)

  void OnInit();
  void OnOpenUI() { GetObject().SetActive(true); }
  void OnLead();  // the player asks to be led

  void OnFrame() override;

 private:
  void OnRefresh();
  void OnPressed(int step);

  Ref<Object> shown;
  Action press;  // listens to it
  double touchedAt = 0;
  bool isLed = true;  // has not touched anything else since
  bool isFirstFrame = true;  // whose touches were meant for something else
};

extern Screen<GuidePointerUIManager> GuidePointerUIMgr;

}  // namespace Tovalen

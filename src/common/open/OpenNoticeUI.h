// A band over the field that names what has just opened. It waits until the player looks there, as long as it is news.
#pragma once

#include "common/ui/Screen.h"
#include "engine/LiveText.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class OpenNoticeUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Notice)

  void OnInit() {}
  void OnOpenUI(const LiveText& name);  // what opens together is told together
  void OnCloseUI() { GetObject().SetActive(false); }
  bool IsDue() const;  // it is on the screen, or comes in a moment

 private:
  void ForgetOld();
  Routine ShowAll();

  std::vector<LiveText> waiting;
  double openedAt = 0;  // the last of them, in real time
  Routine showing;
};

extern Screen<OpenNoticeUIManager> OpenNoticeUIMgr;

}  // namespace Tovalen

// A band over the field that names what has just opened, one after the other.
#pragma once

#include "common/ui/Screen.h"
#include "engine/LiveText.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class OpenNoticeUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Notice)

  void OnInit() {}
  void OnOpenUI(const LiveText& name);
  void OnCloseUI() { GetObject().SetActive(false); }

 private:
  Routine ShowAll();

  std::deque<LiveText> waiting;
  Routine showing;
};

extern Screen<OpenNoticeUIManager> OpenNoticeUIMgr;

}  // namespace Tovalen

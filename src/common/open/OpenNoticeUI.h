// A band over the field that names what has just opened, one after the other.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class OpenNoticeUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Notice)

  std::function<void(std::string_view openKey)> PointThere;  // at the button from which the way leads there

  void OnInit() {}
  void OnOpenUI(const std::string& openKey);
  void OnCloseUI() { GetObject().SetActive(false); }

 private:
  Routine ShowAll();

  std::deque<std::string> waiting;
  Routine showing;
};

extern Screen<OpenNoticeUIManager> OpenNoticeUIMgr;

}  // namespace Tovalen

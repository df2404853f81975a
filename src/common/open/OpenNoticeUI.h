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
  struct News {
    LiveText Name;
    double OpenedAt;  // in real time
  };

  void ForgetOld();
  Routine ShowAll();
  static LiveText Listed(const std::vector<News>& told);

  std::vector<News> waiting;
  Routine showing;
};

extern Screen<OpenNoticeUIManager> OpenNoticeUIMgr;

}  // namespace Tovalen

// The short picture that stands for an advertisement's film where no network plays one.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class AdFilmUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button)
  WIDGETS(TextEnum, Set_Remain, Set_Line)
  WIDGETS(ImageEnum, Set_Cook, Set_Guest)

  void OnInit();
  void OnOpenUI(std::string_view partnerKey, std::function<void(bool isWatched)> whenOver);  // the partner is the guest
  void OnCloseUI() { End(false); }

 private:
  Routine Play();
  void End(bool isWatched);

  std::function<void(bool isWatched)> whenOver;
};

extern Screen<AdFilmUIManager> AdFilmUIMgr;

}  // namespace Tovalen

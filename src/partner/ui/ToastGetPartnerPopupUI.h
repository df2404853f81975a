// A card for each partner who has just joined, one after the other. They wait in the partner container until this is
// opened. The back key leaves the rest for the next time.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class ToastGetPartnerPopupUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(TextEnum, Set_Partner_Name, Set_Grade)
  WIDGETS(ImageEnum, Set_Partner)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Stars)

  void OnInit();
  void OnOpenUI();  // nothing happens when nobody waits
  void OnOpenWhenFree();  // wherever they came from
  void OnCloseUI();

 private:
  void OnNextOrClose();
};

extern Screen<ToastGetPartnerPopupUIManager> ToastGetPartnerPopupUIMgr;

}  // namespace Tovalen

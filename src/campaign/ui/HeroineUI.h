// The heroine, asleep and in tune, and the songs that lullabies make better.
#pragma once

#include "common/ui/Screen.h"
#include "progress/ui/UpgradeView.h"

namespace Tovalen {

class HeroineUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide)
  WIDGETS(TextEnum, Set_Name, Set_Talk, Set_Goods_Amount)
  WIDGETS(ImageEnum, Set_Goods_Icon)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(SlotContentEnum, Slot_Content_Songs)

  void OnInit();
  void OnOpenUI();  // tells why when nobody was found yet
  void OnCloseUI() { HidePopup({this, &HeroineUIManager::OnCloseUI}); }

 private:
  void OnRaised();

  UpgradeList songs;
};

extern Screen<HeroineUIManager> HeroineUIMgr;

}  // namespace Tovalen

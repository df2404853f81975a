// What the finds of one mode's stages buy. The player pages through the modes reached so far.
#pragma once

#include "common/ui/Screen.h"
#include "progress/ui/UpgradeView.h"

namespace Tovalen {

class StageCollectionListUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Stage_Perv, Button_Stage_Next, Button_Item_Need_Info)
  WIDGETS(TextEnum, Set_Stage_Name, Set_Stages, Set_Progress, Set_Need_Item_Amount)
  WIDGETS(ImageEnum, Set_Find, Set_Progress_Gauge, Set_Need_Item_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_List)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();  // on the mode that is played
  void OnCloseUI();

 private:
  void OnRefreshUI();
  void OnRefreshProgress();
  void OnNext();
  void OnChooseMode(int newMode);

  int mode = 1;
  UpgradeList slots;
};

// How much of a mode's collection is there, as a gauge with its share.
void FillCollectionProgress(Image& gauge, Text& text, int mode);

extern Screen<StageCollectionListUIManager> StageCollectionListUIMgr;

}  // namespace Tovalen

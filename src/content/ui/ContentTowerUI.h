// The next floors of the tower, above those that were cleared last.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class ContentTowerSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Info, Button_Challenge)
  WIDGETS(TextEnum, Set_Floor_Level, Set_Reward_Amount)
  WIDGETS(ImageEnum, Set_Reward_Icon)

  int FloorKey = 0;

  void OnUpdateUI(int floor);
};

class ContentTowerUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Auto_Play, Button_Guide, Button_Close)
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(GetObjectEnum, Get_All_Clear_Layer, Get_Next, Get_Ground, Get_Top, Get_Cleared_1, Get_Cleared_2, Get_Hall)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HideScreen({this, &ContentTowerUIManager::OnCloseUI}); }

 private:
  void ShowWhoSleeps(GetObjectEnum storey, int floor);
  void ShowWhoIsThere(int floor);
  void Sink(float storeys);
  Routine Climb();

  int shownFloor = 0;
  SlotList<ContentTowerSlotUIEntity, int> floors;
};

extern Screen<ContentTowerUIManager> ContentTowerUIMgr;

}  // namespace Tovalen

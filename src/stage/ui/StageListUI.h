// The stages that were reached, ten at a time: the player may farm any of them.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/loop/Routine.h"
#include "item/ui/RewardRow.h"

namespace Tovalen {

class StageListPointSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select)
  WIDGETS(TextEnum, Set_World_Chapter)
  WIDGETS(GetObjectEnum, Get_Selected_Layer, Get_Lock_Layer)

  int StageLevelKey = 0;
};

// A find, and with it the stages that drop it.
class StageListFindSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Find)
  WIDGETS(ImageEnum, Set_Find)

  std::string FindKey;
};

class StageListUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Stage_Move, Button_Prev_World, Button_Next_World)
  WIDGETS(TextEnum, Set_World_Name)
  WIDGETS(SlotContentEnum, Slot_Content_Stage_Items, Slot_Content_Map, Slot_Content_Finds)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();  // in the main world only
  void OnOpenForFind(const std::string& findKey);  // where it lies
  void OnCloseUI() { HideScreen({this, &StageListUIManager::OnCloseUI}); }

 private:
  void OnSelect(int stageLevel);
  int FirstOfSection(int by) const;  // of the ten before or after those shown; 0: there are none
  void OnChangeSection(int by);
  void OnMove();
  static Routine WaitForNextMove();

  int selectStageLevel = 0;
  SlotList<StageListPointSlotUIEntity, int> points;
  SlotList<StageListFindSlotUIEntity, std::string> finds;
  RewardRow rewards;
  Routine delayHandle;
};

extern Screen<StageListUIManager> StageListUIMgr;

}  // namespace Tovalen

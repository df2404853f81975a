// The passes: one ladder at a time, by what is counted and by step.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "data/tables/ShopSTO.h"
#include "progress/ui/PassLadder.h"

namespace Tovalen {

class TabRow;

class GamePassUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Purchase, Button_All_Claim, Button_Close)
  WIDGETS(TextEnum, Set_Title, Set_Desc, Set_Column_Type, Set_Purchase_Price, Set_Current_Condition_Count,
          Set_Remain_Timer)
  WIDGETS(SlotContentEnum, Slot_Content_Tab, Slot_Content_Pass_List)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Scene_Stairs, Get_Scene_Hunt, Get_Counts)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();  // where something waits
  void OnCloseUI();
  Object* FindNextPress() const override;

 private:
  void OnTabChosen();
  void ShowPass(std::string_view passKey);
  void OnRefreshUI();  // each second: counts grow, and weeks end
  void ShowHead() const;
  void ShowSteps();
  TabRow& GetTabs() const;
  TabRow& GetSteps() const;
  GamePassEnum GetKind() const;

  std::string selectPassKey;
  PassLadder ladder;
};

extern Screen<GamePassUIManager> GamePassUIMgr;

}  // namespace Tovalen

// The last step before play: the player looks at the proposed server, may take another one, and starts.
#pragma once

#include "common/ui/SlotList.h"

namespace Tovalen {

struct ServerRowData;

namespace ServerSelectUI {

// One server of the list.
class ServerUISlot : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select_Server)
  WIDGETS(TextEnum, Set_Name)
  WIDGETS(GetObjectEnum, Get_Default_Icon, Get_Last_Connect_Layer, Get_Character, Get_New_Icon)

  int ServerKey = 0;

  void OnUpdateUI(const ServerRowData& server);
};

// The server to propose: the last one, or the first of the list to who has had none. None when the last one is missing: the
// player would begin anew elsewhere without noticing.
const ServerRowData* FindProposal();

}  // namespace ServerSelectUI

class ServerSelectUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_List, Button_Back_Wall_Close, Button_Start)
  WIDGETS(TextEnum, Set_Recommend_Server, Set_Lang_Server_Select_UI_Title, Set_Lang_Server_Select_UI_Start)
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(WindowEnum, Window_Select, Window_List)
  WIDGETS(GetObjectEnum, Get_Start_Button_Layer)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { GetObject().SetActive(false); }

  void OnOpenWindowList();
  void OnCloseWindowList();  // back to the proposal
  void OnServerSelectButtonClick(int serverNo);
  void OnStartButtonClick();

 private:
  void OnRefreshUI();

  SlotList<ServerSelectUI::ServerUISlot, const ServerRowData*> serverList;
};

}  // namespace Tovalen

// The hall of draws: gear, skills and partners in it, treasure boxes in a window of their own.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class TabRow;

class GachaInventoryUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_First_Item_Info)
  WIDGETS(TextEnum, Set_Ticket_Amount)
  WIDGETS(ImageEnum, Set_Ticket_Icon)
  WIDGETS(TabContentEnum, Tab_Content_Equipment, Tab_Content_Skill, Tab_Content_Partner)
  WIDGETS(GetObjectEnum, Get_Tabs)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI() { OnOpenUI("Tab_Button_Equipment"); }
  void OnOpenUI(std::string_view tab);  // by the name of its button
  void OnCloseUI() { HideScreen({this, &GachaInventoryUIManager::OnCloseUI}); }
  void OnSelectTab(std::string_view tab);

 private:
  TabRow& GetTabs() const;
  void OnTabChosen();
};

extern Screen<GachaInventoryUIManager> GachaInventoryUIMgr;

}  // namespace Tovalen

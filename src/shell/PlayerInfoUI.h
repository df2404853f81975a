// The hero as the player has made it: in full, with name and battle power, and what all sources together add up to.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class PlayerInfoUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button, Button_Nickname_Change)
  WIDGETS(TextEnum, Set_Nickname, Set_Level, Set_Class, Set_Battle_Power)
  WIDGETS(ImageEnum, Set_Class_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Stat_List)
  WIDGETS(GetObjectEnum, Get_Hero, Get_Class)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HideScreen({this, &PlayerInfoUIManager::OnCloseUI}); }

 private:
  void OnRefreshUI();
};

extern Screen<PlayerInfoUIManager> PlayerInfoUIMgr;

}  // namespace Tovalen

// Where the player says who he is, before his first game, and takes another name later.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class NicknameChangeUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Enter_Button, Button_Black_Close)
  WIDGETS(TextEnum, Set_Current_Nickname, Set_Notice)
  WIDGETS(GetObjectEnum, Get_Input_Text)

  void OnInit();
  void OnOpenUI();
  Routine AskNewPlayer();  // ends with a name; who types none keeps the one that he was given
  void OnCloseUI() { HidePopup({this, &NicknameChangeUIManager::OnCloseUI}); }

 private:
  void OnEnterButtonClick();
  Routine Change(std::string nickname);
  void Refuse(std::string_view reason);

  bool isNewPlayer = false;
  Routine changing;
};

extern Screen<NicknameChangeUIManager> NicknameChangeUIMgr;

}  // namespace Tovalen

// How a new player wants to sign in.
#pragma once

#include "common/ui/UIBase.h"
#include "data/enums/ServerEnums.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class LoginUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Apple_Login_Button, Google_Login_Button, Guest_Login_Button)
  WIDGETS(TextEnum, Set_Lang_Login_UI_Title, Set_Lang_Login_UI_Notice_Last_Login_N,
          Set_Lang_Login_UI_Apple_Login_Button, Set_Lang_Login_UI_Google_Login_Button,
          Set_Lang_Login_UI_Guest_Login_Button)

  // If they are, the markets' rule holds: only those from the App Store may play as guests.
  static inline bool AreAccountsReal = true;

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { GetObject().SetActive(false); }

 private:
  Routine Login(LoginEnum type);  // all buttons can be pressed again when it didn't work
  void OnGuestLoginButtonClick();
  void SetInteractable(bool isOn);
};

}  // namespace Tovalen

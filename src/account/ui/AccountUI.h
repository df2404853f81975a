// The account window of the settings: a guest links an account here; everybody logs out or leaves for good.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

enum class LoginEnum : int32_t;

class AccountUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button, Google_Login_Button, Apple_Login_Button, Button_Account_Logout,
          Button_Account_Remove)
  WIDGETS(TextEnum, Set_Account, Set_Account_Desc)
  WIDGETS(GetObjectEnum, Get_Account_Connect_Layer)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HideScreen({this, &AccountUIManager::OnCloseUI}); }

 private:
  void OnRefreshUI();
  Routine Link(LoginEnum type);
  void OnAccountLogoutButtonClick();
  void OnAccountRemoveButtonClick();

  Routine linking;
};

extern Screen<AccountUIManager> AccountUIMgr;

}  // namespace Tovalen

#include "account/ui/AccountUI.h"

#include "account/AccountLeave.h"
#include "account/AccountLink.h"
#include "common/GetDataRealTime.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "engine/AsWritten.h"
#include "engine/ui/Widgets.h"
#include "services/IdentityService.h"
#include "services/Services.h"

namespace Tovalen {

Screen<AccountUIManager> AccountUIMgr{"AccountUI"};

void AccountUIManager::OnInit() {
  const auto bind = [this](ButtonEnum button, const Action& action) { ButtonOf(button).Click.Add(action); };
  const auto link = [this](LoginEnum type) {
    if (!linking.IsRunning()) linking = Link(type);
  };
  bind(ButtonEnum::Close_Button, {this, &AccountUIManager::OnCloseUI});
  bind(ButtonEnum::Google_Login_Button, {this, [link] { link(LoginEnum::Google); }});
  bind(ButtonEnum::Apple_Login_Button, {this, [link] { link(LoginEnum::Apple); }});
  bind(ButtonEnum::Button_Account_Logout, {this, &AccountUIManager::OnAccountLogoutButtonClick});
  bind(ButtonEnum::Button_Account_Remove, {this, &AccountUIManager::OnAccountRemoveButtonClick});
}

void AccountUIManager::OnOpenUI() {
  OnRefreshUI();
  ShowScreen({this, &AccountUIManager::OnCloseUI});
}

void AccountUIManager::OnRefreshUI() {
  const IdentityUser* user = Services::Get().Identity.CurrentUser();
  const bool isGuest = GetDataRealTime.IsGuestUser || !user;
  ObjectOf(GetObjectEnum::Get_Account_Connect_Layer).SetActive(isGuest);
  TextOf(TextEnum::Set_Account)
      .SetText(isGuest ? GetWord::Key("Lang_Account_UI_Guest") : LiveText(AsWritten(user->Email)));
  TextOf(TextEnum::Set_Account_Desc)
      .SetText(GetWord::Key(isGuest ? "Lang_Account_UI_Guest_Desc" : "Lang_Account_UI_Linked_Desc"));
}

Routine AccountUIManager::Link(LoginEnum type) {
  co_await UserGuestAccountConnectSystem::OnAccountConnectProcess(type);
  OnRefreshUI();
}

void AccountUIManager::OnAccountLogoutButtonClick() {
  const bool isGuest = GetDataRealTime.IsGuestUser;
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Default_Notice"),
                           GetWord::Key(isGuest ? "Lang_Logout_Confirm_Message_Guest" : "Lang_Logout_Confirm_Message"),
                           &UserLogoutSystem::OnStartLogout,
                           GetWord::Key("Lang_Game_Setting_UI_Button_Account_Logout"));
}

void AccountUIManager::OnAccountRemoveButtonClick() {
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Default_Notice"), GetWord::Key("Lang_Account_Delete_Warning_Message"),
                           &UserAccountRemoveSystem::OnStartAccountRemove,
                           GetWord::Key("Lang_Account_Delete_Confirm_Button"));
}

}  // namespace Tovalen

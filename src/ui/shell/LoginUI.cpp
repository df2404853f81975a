#include "ui/shell/LoginUI.h"

#include "core/GetDataRealTime.h"
#include "core/GetWord.h"
#include "core/SystemManager.h"
#include "core/system/PlayerPrefsSystem.h"
#include "engine/ui/Widgets.h"
#include "server/UserLogin.h"
#include "server/UserManager.h"
#include "ui/framework/Alert.h"
#include "ui/framework/ButtonExtension.h"

namespace Tovalen {

namespace {
void Login(LoginEnum type) {
  UserManager::GetInstance().loginProcessSys->OnLoginStart(type);
}
}  // namespace

void LoginUIManager::OnInit() {
  ButtonExtension::OnSetSoundByButtonDic(ButtonUIDic);
  ButtonOf("Google_Login_Button").Click.Add({this, &LoginUIManager::OnGoogleLoginButtonClick});
  ButtonOf("Apple_Login_Button").Click.Add({this, &LoginUIManager::OnAppleLoginButtonClick});
  ButtonOf("Guest_Login_Button").Click.Add({this, &LoginUIManager::OnGuestLoginButtonClick});
}

void LoginUIManager::OnOpenUI() {
  SetPlatformShowButton();
  const std::string last = SystemManager::GetInstance().PlayerPrefsSys->GetLastLoginTypeForNoticeOrEmpty();
  Text& notice = TextOf("Set_Lang_Login_UI_Notice_Last_Login_N");
  notice.SetText(GetWord::Key("Lang_Login_UI_Notice_Last_Login_N", {last}));
  notice.GetObject().SetActive(!last.empty());
  GetObject().SetActive(true);
}

// Each store asks for its own way to sign in; a build for none of them, such as a desktop one, knows guests only.
void LoginUIManager::SetPlatformShowButton() {
  const BuildMarketEnum market = GetDataRealTime.CurrentMarket;
  const bool isStore = market != BuildMarketEnum::None;
  ButtonOf("Google_Login_Button").GetObject().SetActive(isStore);
  ButtonOf("Apple_Login_Button").GetObject().SetActive(isStore);
  ButtonOf("Guest_Login_Button").GetObject().SetActive(market != BuildMarketEnum::GooglePlayStore);
  SetInteractable(true, true, true);
}

void LoginUIManager::SetInteractable(bool google, bool apple, bool guest) {
  ButtonOf("Google_Login_Button").Interactable = google;
  ButtonOf("Apple_Login_Button").Interactable = apple;
  ButtonOf("Guest_Login_Button").Interactable = guest;
}

void LoginUIManager::OnGoogleLoginButtonClick() {
  SetInteractable(false, false, false);
  Login(LoginEnum::Google);
}

void LoginUIManager::OnAppleLoginButtonClick() {
  SetInteractable(false, true, false);
  Login(LoginEnum::Apple);
}

void LoginUIManager::OnGuestLoginButtonClick() {
  const Action start{this, [this] {
                       SetInteractable(false, false, false);
                       Login(LoginEnum::Guest);
                     }};
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Default_Notice"), GetWord::Key("Lang_Login_UI_Alert_Guest"), start,
                           GetWord::Key("Lang_Default_UI_Enter_Button"));
}

}  // namespace Tovalen

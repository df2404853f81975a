#include "start/ui/LoginUI.h"

#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "server/UserLogin.h"

namespace Tovalen {

namespace {
void Login(LoginEnum type) {
  UserLoginProcessSystem::OnLoginStart(type);
}
}  // namespace

void LoginUIManager::OnInit() {
  ButtonOf(ButtonEnum::Google_Login_Button).Click.Add({this, &LoginUIManager::OnGoogleLoginButtonClick});
  ButtonOf(ButtonEnum::Apple_Login_Button).Click.Add({this, &LoginUIManager::OnAppleLoginButtonClick});
  ButtonOf(ButtonEnum::Guest_Login_Button).Click.Add({this, &LoginUIManager::OnGuestLoginButtonClick});
}

void LoginUIManager::OnOpenUI() {
  SetPlatformShowButton();
  const std::string last = SystemManager::GetInstance().PlayerPrefsSys->GetLastLoginTypeForNoticeOrEmpty();
  Text& notice = TextOf(TextEnum::Set_Lang_Login_UI_Notice_Last_Login_N);
  notice.SetText(GetWord::Key("Lang_Login_UI_Notice_Last_Login_N", {last}));
  notice.GetObject().SetActive(!last.empty());
  GetObject().SetActive(true);
}

// Each store asks for its own way to sign in; a build for none of them, such as a desktop one, knows guests only.
void LoginUIManager::SetPlatformShowButton() {
  const BuildMarketEnum market = GetDataRealTime.CurrentMarket;
  const bool isStore = market != BuildMarketEnum::None;
  ButtonOf(ButtonEnum::Google_Login_Button).GetObject().SetActive(isStore);
  ButtonOf(ButtonEnum::Apple_Login_Button).GetObject().SetActive(isStore);
  ButtonOf(ButtonEnum::Guest_Login_Button).GetObject().SetActive(market != BuildMarketEnum::GooglePlayStore);
  SetInteractable(true, true, true);
}

void LoginUIManager::SetInteractable(bool google, bool apple, bool guest) {
  ButtonOf(ButtonEnum::Google_Login_Button).Interactable = google;
  ButtonOf(ButtonEnum::Apple_Login_Button).Interactable = apple;
  ButtonOf(ButtonEnum::Guest_Login_Button).Interactable = guest;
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

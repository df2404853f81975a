#include "start/ui/LoginUI.h"

#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "engine/ui/Widgets.h"
#include "server/AuthFlowLog.h"
#include "server/user/UserLogin.h"
#include "server/user/UserManager.h"

namespace Tovalen {

void LoginUIManager::OnInit() {
  ButtonOf(ButtonEnum::Google_Login_Button).Click.Add(this, [this] { Login(LoginEnum::Google).TieTo(GetObject()); });
  ButtonOf(ButtonEnum::Apple_Login_Button).Click.Add(this, [this] { Login(LoginEnum::Apple).TieTo(GetObject()); });
  ButtonOf(ButtonEnum::Guest_Login_Button).Click.Add({this, &LoginUIManager::OnGuestLoginButtonClick});
}

void LoginUIManager::OnOpenUI() {
  SetInteractable(true);
  const std::string last = SystemManager::GetInstance().PlayerPrefsSys->GetLastLoginTypeForNoticeOrEmpty();
  Text& notice = TextOf(TextEnum::Set_Lang_Login_UI_Notice_Last_Login_N);
  notice.SetText(GetWord::Key("Lang_Login_UI_Notice_Last_Login_N", {last}));
  notice.GetObject().SetActive(!last.empty());
  ButtonOf(ButtonEnum::Guest_Login_Button)
      .GetObject()
      .SetActive(!AreAccountsReal || GetDataRealTime.CurrentMarket == BuildMarketEnum::AppStore);
  GetObject().SetActive(true);
}

void LoginUIManager::SetInteractable(bool isOn) {
  for (const ButtonEnum button :
       {ButtonEnum::Google_Login_Button, ButtonEnum::Apple_Login_Button, ButtonEnum::Guest_Login_Button}) {
    ButtonOf(button).Interactable = isOn;
  }
}

Routine LoginUIManager::Login(LoginEnum type) {
  SetInteractable(false);
  ButtonOf(ButtonEnum::Apple_Login_Button).Interactable = type == LoginEnum::Apple;  // its sheet may never answer
  AuthFlowLogBufferSystem& watch = *UserManager::GetInstance().AuthFlowLogBufferSys;
  watch.OnStartWatchdog();
  co_await UserLoginProcessSystem::OnLoginStart(type);
  watch.OnStopWatchdog();
  SetInteractable(!DataManager::GetInstance().IsDoneLogin);
}

void LoginUIManager::OnGuestLoginButtonClick() {
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Default_Notice"), GetWord::Key("Lang_Login_UI_Alert_Guest"),
                           {this, [this] { Login(LoginEnum::Guest).TieTo(GetObject()); }},
                           GetWord::Key("Lang_Default_UI_Enter_Button"));
}

}  // namespace Tovalen

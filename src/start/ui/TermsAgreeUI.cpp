#include "start/ui/TermsAgreeUI.h"

#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "engine/OpenUrl.h"
#include "engine/ui/Widgets.h"
#include "push/Push.h"

namespace Tovalen {

void TermsAgreeUIManager::OnInit() {
  ButtonOf(ButtonEnum::Use_Agree_Button).Click.Add({this, &TermsAgreeUIManager::OnUseAgreeButtonClick});
  ButtonOf(ButtonEnum::Use_Term_Show_Button).Click.Add({this, &TermsAgreeUIManager::OnUseTermShowButtonClick});
  ButtonOf(ButtonEnum::Private_Agree_Button).Click.Add({this, &TermsAgreeUIManager::OnPrivateAgreeButtonClick});
  ButtonOf(ButtonEnum::Private_Temr_Show_Button).Click.Add({this, &TermsAgreeUIManager::OnPrivateTermShowButtonClick});
  ButtonOf(ButtonEnum::Accept_Button).Click.Add({this, &TermsAgreeUIManager::OnAcceptButtonClick});
}

void TermsAgreeUIManager::OnOpenUI() {
  SetChecks(false, false);
  GetObject().SetActive(true);
}

void TermsAgreeUIManager::SetChecks(bool isUseAgreed, bool isPrivateAgreed) {
  isUseCheckOn = isUseAgreed;
  isPrivateCheckOn = isPrivateAgreed;
  ImageOf(ImageEnum::Set_Checkmark_Use).GetObject().SetActive(isUseCheckOn);
  ImageOf(ImageEnum::Set_Checkmark_Private).GetObject().SetActive(isPrivateCheckOn);
}

void TermsAgreeUIManager::OnUseTermShowButtonClick() {
  OpenUrl(GetWord::Key("URL_Use_Term"));
}

void TermsAgreeUIManager::OnPrivateTermShowButtonClick() {
  OpenUrl(GetWord::Key("URL_Private_Term"));
}

void TermsAgreeUIManager::OnAcceptButtonClick() {
  if (!isUseCheckOn || !isPrivateCheckOn) return Alert::FlowNotice::Key("Lang_Terms_Agree_UI_None_Agree");
  SystemManager::GetInstance().PlayerPrefsSys->OnSetTermsAgree();
  PushRemoteSystem::OnPushAgree();
  DataManager::GetInstance().IsDoneTermsAgree = true;
  OnCloseUI();
}

}  // namespace Tovalen

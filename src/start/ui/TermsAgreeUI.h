// The terms, which Korean players agree to before they sign in for the first time.
#pragma once

#include "common/ui/UIBase.h"

namespace Tovalen {

class TermsAgreeUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Use_Agree_Button, Use_Term_Show_Button, Private_Agree_Button, Private_Temr_Show_Button,
          Accept_Button)
  WIDGETS(TextEnum, Set_Title, Set_Use_Agree, Set_Use_Agree_Event, Set_Use_View_Link, Set_Private_Agree,
          Set_Private_View_Link, Set_Accept_Button)
  WIDGETS(ImageEnum, Set_Checkmark_Use, Set_Checkmark_Private)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { GetObject().SetActive(false); }

 private:
  void OnUseAgreeButtonClick() { SetChecks(!isUseCheckOn, isPrivateCheckOn); }
  void OnPrivateAgreeButtonClick() { SetChecks(isUseCheckOn, !isPrivateCheckOn); }
  void OnUseTermShowButtonClick();
  void OnPrivateTermShowButtonClick();
  void OnAcceptButtonClick();
  void SetChecks(bool isUseAgreed, bool isPrivateAgreed);

  bool isUseCheckOn = false;
  bool isPrivateCheckOn = false;
};

}  // namespace Tovalen

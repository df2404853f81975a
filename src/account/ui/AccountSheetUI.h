// The sheet on which a provider asks for an account, where there is no provider: any address will do.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class InputField;

class AccountSheetUIManager : public UIBase {
 public:
  using WhenChosen = std::function<void(std::string account)>;  // an empty one: the player wants none

  WIDGETS(ButtonEnum, Close_Button, Enter_Button)
  WIDGETS(TextEnum, Set_Title)
  WIDGETS(GetObjectEnum, Get_Input_Text)

  void OnInit();
  void OnOpenUI(std::string_view providerId, WhenChosen whenChosen);
  void OnCloseUI() { End(""); }

 private:
  void End(std::string account);
  InputField& Account() const;

  std::string provider;
  WhenChosen whenChosen;
};

extern Screen<AccountSheetUIManager> AccountSheetUIMgr;

}  // namespace Tovalen

#include "account/ui/AccountSheetUI.h"

#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "services/IdentityService.h"

namespace Tovalen {

Screen<AccountSheetUIManager> AccountSheetUIMgr{"AccountSheetUI"};

namespace {
constexpr const char* FirstProposal = "player@example.com";
}

void AccountSheetUIManager::OnInit() {
  InputField& account = *ObjectOf(GetObjectEnum::Get_Input_Text).Get<InputField>();
  account.SetText(FirstProposal);
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &AccountSheetUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Enter_Button).Click.Add({this, [this, &account] { End(account.GetText()); }});
}

void AccountSheetUIManager::OnOpenUI(std::string_view providerId, WhenChosen given) {
  if (whenChosen) OnCloseUI();  // the player has pressed twice
  whenChosen = std::move(given);
  const bool isApple = providerId == AppleProvider;
  TextOf(TextEnum::Set_Title)
      .SetText(GetWord::Key(isApple ? "Lang_Login_UI_Apple_Login_Button" : "Lang_Login_UI_Google_Login_Button"));
  ShowScreen({this, &AccountSheetUIManager::OnCloseUI});
}

void AccountSheetUIManager::End(std::string account) {
  HideScreen({this, &AccountSheetUIManager::OnCloseUI});
  if (const auto tell = std::exchange(whenChosen, {})) tell(std::move(account));
}

}  // namespace Tovalen

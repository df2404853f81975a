#include "account/ui/AccountSheetUI.h"

#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Widgets.h"
#include "services/IdentityService.h"

namespace Tovalen {

Screen<AccountSheetUIManager> AccountSheetUIMgr{"AccountSheetUI"};

namespace {
constexpr const char* FirstProposal = "player@example.com";
const std::string KnownAccount = "KnownAccount ";  // and the provider; a device knows whose it is, also after a logout

Preferences& Device() {
  return *SystemManager::GetInstance().DevicePreferences;
}
}  // namespace

InputField& AccountSheetUIManager::Account() const {
  return *ObjectOf(GetObjectEnum::Get_Input_Text).Get<InputField>();
}

void AccountSheetUIManager::OnInit() {
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &AccountSheetUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Enter_Button).Click.Add(this, [this] {
    const std::string account = Account().GetText();
    const bool isAddress = account.find_first_of(" =\t") == account.npos;
    if (!isAddress) return Alert::FlowNotice::Key("Lang_String_Filter_Pass_Failed");
    Device().SetString(KnownAccount + provider, account);
    End(account);
  });
}

void AccountSheetUIManager::OnOpenUI(std::string_view providerId, WhenChosen given) {
  if (whenChosen) OnCloseUI();  // the player has pressed twice
  whenChosen = std::move(given);
  provider = providerId;
  Account().SetText(Device().GetString(KnownAccount + provider, FirstProposal));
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

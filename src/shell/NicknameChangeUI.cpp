#include "shell/NicknameChangeUI.h"

#include "common/ui/Alert.h"
#include "common/ui/ServerLoadingUI.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "data/tables/SettingSTO.h"
#include "engine/AsWritten.h"
#include "engine/ui/Widgets.h"
#include "server/user/Nickname.h"
#include "services/Call.h"
#include "shell/TopInfoUI.h"

namespace Tovalen {

Screen<NicknameChangeUIManager> NicknameChangeUIMgr{"NicknameChangeUI"};

void NicknameChangeUIManager::OnInit() {
  ButtonOf(ButtonEnum::Enter_Button).Click.Add({this, &NicknameChangeUIManager::OnEnterButtonClick});
  ButtonOf(ButtonEnum::Button_Black_Close).Click.Add({this, &NicknameChangeUIManager::OnCloseUI});
  ObjectOf(GetObjectEnum::Get_Input_Text)
      .Get<InputField>()
      ->Submitted.Add({this, &NicknameChangeUIManager::OnEnterButtonClick});
}

void NicknameChangeUIManager::OnOpenUI() {
  const SettingSTO& setting = SettingSTO::GetInstance();
  const bool isFree = NicknameSystem::IsNextChangeFree();
  const std::string price = "<picture=" + setting.NickanmeChangeNeedItemKey + ">" +
                            FormatNumber(static_cast<double>(setting.NickanmeChangeNeedAmount), "#,###");
  TextOf(TextEnum::Set_Current_Nickname).SetText(AsWritten(GetData::UserInfo().DisplayNickname));
  TextOf(TextEnum::Set_Notice)
      .SetText(isFree ? GetWord::Key("Lang_Nickname_Change_UI_Notice_Start_Scene")
                      : GetWord::Key("Lang_Nickname_Change_UI_Notice_Play_Scene", {price}));
  InputField& input = *ObjectOf(GetObjectEnum::Get_Input_Text).Get<InputField>();
  input.Interactable = isFree || NicknameSystem::IsEnoughChangeTicket();
  input.SetHint(GetWord::Key("Lang_Nickname_Change_UI_Alert_Empty"));
  input.SetText("");
  ShowPopup({this, &NicknameChangeUIManager::OnCloseUI});
  input.Focus();
}

Routine NicknameChangeUIManager::AskNewPlayer() {
  isNewPlayer = true;
  ButtonOf(ButtonEnum::Button_Black_Close).GetObject().SetActive(false);
  OnOpenUI();
  co_await Until([this] { return !IsOpen; });
  ButtonOf(ButtonEnum::Button_Black_Close).GetObject().SetActive(true);
  isNewPlayer = false;
}

void NicknameChangeUIManager::OnEnterButtonClick() {
  if (changing.IsRunning()) return;
  const std::string& nickname = ObjectOf(GetObjectEnum::Get_Input_Text).Get<InputField>()->GetText();
  if (isNewPlayer && nickname.empty()) return OnCloseUI();
  const std::string_view fault = NicknameSystem::FindFault(nickname);
  if (!fault.empty()) return Refuse(fault);
  changing = Change(nickname);
}

void NicknameChangeUIManager::Refuse(std::string_view reason) {
  Alert::FlowNotice::Key(reason);
  ObjectOf(GetObjectEnum::Get_Input_Text).Get<InputField>()->Focus();  // he writes another name at once
}

Routine NicknameChangeUIManager::Change(std::string nickname) {
  Outcome outcome;
  {
    const ServerCover cover;
    co_await ServerNicknameChangeSystem::OnSet(nickname, outcome);
  }
  if (!outcome.IsFound()) {
    const int code = outcome.Error.Code;
    Refuse(code == ServiceError::NameNotAvailable ? "Lang_Nickname_Change_UI_Button_System_Error_Duplicate"
           : code == ServiceError::InvalidParams  ? "Lang_String_Filter_Pass_Failed"
                                                  : "Lang_Nickname_Change_UI_Button_System_Error_Unknown");
    co_return;
  }
  OnCloseUI();
  if (isNewPlayer) co_return;
  TopInfoUIMgr->OnUIChangeSys->OnNicknameUIUpdate();
  Alert::NoticePopup::Open(GetWord::Key("Lang_Default_Notice"),
                           GetWord::Key("Lang_Nickname_Change_UI_Button_System_Complete"));
}

}  // namespace Tovalen

#include "account/AccountLink.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/ui/Alert.h"
#include "common/ui/ServerLoadingUI.h"
#include "common/words/GetWord.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "server/user/UserInfo.h"
#include "server/user/UserLogin.h"
#include "services/IdentityService.h"
#include "services/Services.h"

namespace Tovalen {

Routine UserGuestAccountConnectSystem::OnAccountConnectProcess(LoginEnum type) {
  if (!GetDataRealTime.IsGuestUser) co_return;
  const Call<IdentityUser> call = Services::Get().Identity.Link(UserLoginProcessSystem::ProviderOf(type));
  {
    const ServerCover cover;
    co_await call;
  }
  const Answer<IdentityUser>& answer = call.Answer();
  if (answer.IsFound()) {
    OnSuccessConnectCompleteProcess(type);
  } else if (answer.Error.Code == ServiceError::CredentialAlreadyInUse) {
    Alert::NoticePopup::Open(GetWord::Key("Lang_Default_Notice"),
                             GetWord::Key("Lang_User_Login_Connect_Notice_In_Use"));
  } else {
    if (answer.IsError()) CustomLog::ErrorStop("GC Credential Task - Exception: " + answer.Error.Report);
    using enum LoginConnectFailEnum;
    OnConnectLoginCancelAndNotice(answer.IsAbsent() ? ConnectCancel : ConnectFailed);
  }
}

void UserGuestAccountConnectSystem::OnSuccessConnectCompleteProcess(LoginEnum type) {
  UserLoginProcessSystem::OnNoteOnDevice(type);
  UserInfoRecordSystem::OnSetClearGuest();
  SaveLoadManager& saves = SaveLoadManager::GetInstance();
  saves.ClientSaveSys->OnUserInfoDataSave();
  saves.ClientSaveSys->OnPlayerDataSave();
  saves.ServerPlayerDataSaveSys->Save(ServerSaveType::LoginConnect, "By" + std::string(NameOf(type)));
  saves.ServerUserInfoSaveSys->Save();
  Alert::FlowNotice::Key("Lang_Game_Setting_UI_Account_Link_Success");
}

void UserGuestAccountConnectSystem::OnConnectLoginCancelAndNotice(LoginConnectFailEnum reason) {
  if (reason == LoginConnectFailEnum::None) return;
  Alert::FlowNotice::Key("Lang_User_Login_Connect_Notice_Canceled");
}

}  // namespace Tovalen

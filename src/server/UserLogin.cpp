#include "server/UserLogin.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/ui/StartQuestions.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/records/PlayfabContainer.h"
#include "engine/AsWritten.h"
#include "server/UserInfo.h"
#include "services/IdentityService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {
constexpr double RenewalHours = 10;

PlayerPrefsSystem& Device() {
  return *SystemManager::GetInstance().PlayerPrefsSys;
}
}  // namespace

LoginEnum UserLoginProcessSystem::GetAutoLoginType() {
  return ValueOf<LoginEnum>(Device().GetLoginTypeStringOrDefault()).value_or(LoginEnum::None);
}

Routine UserLoginProcessSystem::OnLoginStart(LoginEnum type) {
  CustomLog::Info("로그인 시작" + std::string(NameOf(type)));
  if (type == LoginEnum::Guest) {
    co_await UserFirebaseLoginByGuestSystem::OnStartLogin();
    co_return;
  }
  Alert::FlowNotice::Text("OnLoginStart Fault");
  co_await TellToQuit(GetWord::Key("Lang_User_Login_System_Error"));
}

Routine UserFirebaseLoginByGuestSystem::OnStartLogin() {
  Answer<IdentityUser> guest;
  co_await AskUntilAnswered("SignInAnonymouslyAsync encountered an error: ", guest,
                            [] { return Services::Get().Identity.SignInAnonymously(); });
  DataManager::GetInstance().FirebaseAuthId = guest.Value.Id;
  UserInfoRecordSystem::OnSetStartGuestUser();
  Device().OnSetLoginCompleteByGuest();
  Alert::FlowNotice::Text("Login By Guest");
  co_await UserPlayfabLoginAnonymousSystem::OnStartPlayfabAnonymouseLoginThenComplete(guest.Value.Id);
}

Routine UserPlayfabLoginAnonymousSystem::OnStartPlayfabAnonymouseLoginThenComplete(std::string customId) {
  const LoginRequest request{.CustomId = customId, .CreateAccount = true, .GetPlayerProfile = true};
  Answer<LoginResult> login;
  co_await AskUntilAnswered(
      "Playfab Login Fail : ", login, [&request] { return Services::Get().Player.LoginWithCustomID(request); },
      ServiceError::AccountBanned);
  if (login.IsAbsent()) co_await TellToQuit(GetWord::Key("Lang_User_Login_System_Error"));
  if (login.IsError()) {
    const std::string banned = GetWord::Key("Lang_User_Login_System_Banned", {AsWritten(Device().GetDisplayName())});
    co_await TellToQuit(banned);
  }
  const bool isNew = login.Value.NewlyCreated;
  CustomLog::Info(isNew ? "플래이팹 새로운 아이디로 로그인 성공" : "플래이팹 기존 아이디로 로그인 성공");
  DataManager& data = DataManager::GetInstance();
  data.PlayfabContainerUse->PlayerEntityId = login.Value.EntityId;
  data.PlayfabContainerUse->LoginResultUse = std::move(login.Value);
  data.IsDoneLogin = true;
}

Routine UserPlayfabLoginAnonymousSystem::Renew() {
  DataManager& data = DataManager::GetInstance();
  if (data.LastPlayfabLoginDateTime.AddHours(RenewalHours) > GetDataRealTime.ServerDateTime) co_return;
  const Call<LoginResult> call = Services::Get().Player.LoginWithCustomID({.CustomId = data.FirebaseAuthId});
  co_await call;
  if (call.Answer().IsFound()) {
    data.LastPlayfabLoginDateTime = GetDataRealTime.ServerDateTime;
  } else {
    CustomLog::DevelopWarning("Playfab Login Fail 0110");
  }
}

}  // namespace Tovalen

#include "server/user/UserLogin.h"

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
#include "engine/loop/FrameTime.h"
#include "server/AuthFlowLog.h"
#include "server/PlayFabErrorClassifier.h"
#include "server/user/UserInfo.h"
#include "server/user/UserManager.h"
#include "services/IdentityService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

constexpr double RenewalHours = 10;

// Those with whom players have accounts differ in nothing else.
struct Provider {
  LoginEnum Type;
  std::string_view Id;
  const char* Notice;  // after signing in
  const char* NoticeKey;  // the same, when it went by itself; none: the notice
};
constexpr Provider Providers[] = {
    {LoginEnum::Google, GoogleProvider, "Login By Google", "Lang_Login_UI_Google_Login_Button"},
    {LoginEnum::Apple, AppleProvider, "Login By Apple", nullptr},
};

PlayerPrefsSystem& Device() {
  return *SystemManager::GetInstance().PlayerPrefsSys;
}

void NoteStep(std::string_view step, std::string_view detail) {
  UserManager::GetInstance().AuthFlowLogBufferSys->OnRecordStep(step, detail);
}

bool IsSame(std::string_view a, std::string_view b) {
  const auto lower = [](unsigned char letter) { return std::tolower(letter); };
  return std::ranges::equal(a, b, {}, lower, lower);
}

bool HasAccountWith(const IdentityUser& user, std::string_view providerId) {
  return std::ranges::any_of(user.ProviderIds, [&](const std::string& id) { return IsSame(id, providerId); });
}

// Others come back with the next try, or need another way to sign in.
bool IsLoginRefused(const ServiceError& error) {
  return !PlayFabErrorClassifier::IsTransientNetworkError(error) &&
         !PlayFabErrorClassifier::IsDataUpdateRateExceeded(error);
}

Routine TellBanned() {
  return TellToQuit(GetWord::Key("Lang_User_Login_System_Banned", {AsWritten(Device().GetDisplayName())}));
}

}  // namespace

std::string_view UserLoginProcessSystem::ProviderOf(LoginEnum type) {
  const auto found = std::ranges::find(Providers, type, &Provider::Type);
  return found == std::end(Providers) ? std::string_view() : found->Id;
}

void UserLoginProcessSystem::OnNoteOnDevice(LoginEnum type) {
  if (type == LoginEnum::Google) Device().OnSetLoginCompleteByGoogle();
  if (type == LoginEnum::Apple) Device().OnSetLoginCompleteByApple();
}

LoginEnum UserLoginProcessSystem::GetAutoLoginType() {
  const std::string stored = Device().GetLoginTypeStringOrDefault();
  const LoginEnum type = ValueOf<LoginEnum>(stored).value_or(LoginEnum::None);
  const IdentityUser* user = Services::Get().Identity.CurrentUser();
  // The device lost its settings. A guest who chose an account now would never find back.
  if (stored.empty() && user && user->IsAnonymous()) return LoginEnum::Guest;
  if (type != LoginEnum::Guest || !user) return type;
  // A guest's account was linked, and the game ended before it could note that.
  for (const Provider& provider : Providers) {
    if (HasAccountWith(*user, provider.Id)) return provider.Type;
  }
  return type;
}

Routine UserLoginProcessSystem::OnAutoLogin(LoginEnum type) {
  const auto provider = std::ranges::find(Providers, type, &Provider::Type);
  if (provider == std::end(Providers)) {
    co_await OnLoginStart(type);
    co_return;
  }
  const IdentityUser* user = Services::Get().Identity.CurrentUser();
  const char* reason = "PlayFabFail";
  if (!user) {
    reason = "CurrentUserNull";
  } else if (!HasAccountWith(*user, provider->Id)) {
    reason = "NoProvider";
  } else {
    NoteStep("AutoLogin_Skip", NameOf(type));
    const std::string id = user->Id;
    DataManager::GetInstance().FirebaseAuthId = id;
    OnNoteOnDevice(type);
    Alert::FlowNotice::Text(provider->NoticeKey ? GetWord::Key(provider->NoticeKey) : provider->Notice);
    co_await UserPlayfabLoginAnonymousSystem::OnStartPlayfabAnonymouseLoginThenComplete(id);
    if (DataManager::GetInstance().IsDoneLogin) co_return;
    Services::Get().Identity.SignOut();
  }
  NoteStep("AutoLogin_Fallback", std::string(NameOf(type)) + ":" + reason);
  co_await OnLoginStart(type);
}

Routine UserLoginProcessSystem::OnLoginStart(LoginEnum type) {
  CustomLog::DevelopWarning("로그인 시작" + std::string(NameOf(type)));
  chosen = type;
  if (type == LoginEnum::Guest) {
    co_await UserFirebaseLoginByGuestSystem::OnStartLogin();
  } else if (!ProviderOf(type).empty()) {
    co_await OnProviderLogin(type);
  } else {
    Alert::FlowNotice::Text("OnLoginStart Fault");
  }
}

Routine UserLoginProcessSystem::OnProviderLogin(LoginEnum type) {
  const Call<IdentityUser> call = Services::Get().Identity.SignIn(ProviderOf(type));
  co_await call;
  if (DataManager::GetInstance().IsDoneLogin || chosen != type) co_return;  // of an earlier press
  if (call.Answer().IsError()) {
    CustomLog::ErrorStop("SignInWithCredentialAsync encountered an error: " + call.Answer().Error.Report);
    Alert::FlowNotice::Key("Lang_User_Sys_Login_Failed");
  }
  if (!call.Answer().IsFound()) co_return;
  const std::string id = call.Answer().Value.Id;
  DataManager::GetInstance().FirebaseAuthId = id;
  OnNoteOnDevice(type);
  Alert::FlowNotice::Text(std::ranges::find(Providers, type, &Provider::Type)->Notice);
  co_await UserPlayfabLoginAnonymousSystem::OnStartPlayfabAnonymouseLoginThenComplete(id);
}

Routine UserFirebaseLoginByGuestSystem::OnStartLogin() {
  Answer<IdentityUser> guest;
  co_await AskUntilAnswered("SignInAnonymouslyAsync encountered an error: ", guest,
                            [] { return Services::Get().Identity.SignInAnonymously(); });
  DataManager::GetInstance().FirebaseAuthId = guest.Value.Id;
  UserInfoRecordSystem::OnSetStartGuestUser();
  Device().OnSetLoginCompleteByGuest();
  CustomLog::DevelopWarning("Login By Guest");  // the player has just chosen that, or knows it from the day before
  co_await UserPlayfabLoginAnonymousSystem::OnStartPlayfabAnonymouseLoginThenComplete(guest.Value.Id);
}

Routine UserPlayfabLoginAnonymousSystem::OnStartPlayfabAnonymouseLoginThenComplete(std::string customId) {
  if (GetWord::IsNullOrWhiteSpace(customId)) {
    CustomLog::ErrorStop("Playfab Anonymouse Login CustomId Empty");
    Alert::FlowNotice::Key("Lang_User_Sys_Login_Failed");
    co_return;
  }
  const LoginRequest request{.CustomId = customId, .CreateAccount = true, .GetPlayerProfile = true};
  Answer<LoginResult> login;
  co_await AskUntilAnswered(
      "Playfab Login Fail : ", login, [&request] { return Services::Get().Player.LoginWithCustomID(request); },
      &IsLoginRefused);
  if (login.IsAbsent()) co_await TellToQuit(GetWord::Key("Lang_User_Login_System_Error"));
  if (login.IsError()) CustomLog::DevelopWarning("Playfab AnonymouseLogin Failed : " + login.Error.Name);
  if (login.Error.Code == ServiceError::AccountBanned) co_await TellBanned();
  if (login.IsError()) {
    CustomLog::ErrorStop("Playfab Login Fail : " + login.Error.Message);
    Alert::FlowNotice::Key("Lang_User_Sys_Login_Failed");
    co_return;
  }
  const bool isNew = login.Value.NewlyCreated;
  CustomLog::DevelopWarning(isNew ? "플래이팹 새로운 아이디로 로그인 성공" : "플래이팹 기존 아이디로 로그인 성공");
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
    co_return;
  }
  CustomLog::DevelopWarning("Playfab Login Fail 0110");
  if (call.Answer().Error.Code != ServiceError::AccountBanned) co_return;
  Time.Scale = 0;
  co_await TellBanned();
}

}  // namespace Tovalen

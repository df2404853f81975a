#include "account/AccountLeave.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/ui/ServerLoadingUI.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "engine/loop/FrameTime.h"
#include "engine/storage/Preferences.h"
#include "push/Push.h"
#include "save/AppSystem.h"
#include "save/DeviceCache.h"
#include "save/OwnGames.h"
#include "save/SaveLoadManager.h"
#include "server/EventLog.h"
#include "services/IdentityService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

// The agreement to the terms and the way of the last sign-in stay.
constexpr const char* LogoutDeleteKeys[] = {
    "ScreenDamage",   "AutoSkill",      "PlayfabIdHash", "AutoLoginType",           "PushAgreeIntBool",
    "BGMVolumeFloat", "SFXVolumeFloat", "Language",      "ScreenItemDrop",          "LastConnectServerNo",
    "ScreenEffect",   "ScreenVoice",    "DisplayName",   "StoryLoadingShowIntBool", "PushDND",
    "PushDNDStart",   "PushDNDEnd",     "AppleUserId",   "AppleIdentityToken",      "AppleRawNonce",
    "AppleFirebaseId"};

// The game stands still behind a cover, and goes on when this ends.
struct CoveredStandstill {
  const Standstill Still;
  const ServerCover Cover;
};

// From here on nothing of the game that is still in memory is written again, and no reminder calls its player back.
void ForgetGame() {
  OwnGames::Delete();
  GetDataRealTime.IsPauseSaveBlocked = true;
  DataManager& data = DataManager::GetInstance();
  data.IsDoneLoadPlayerData = data.IsDoneLoadUserInfoData = false;
  PushRemoteSystem::OnPushDisagree();
  PushLocalSystem::CancelAllLocalNotification();
}

void Tell(std::string_view key) {
  Alert::NoticePopup::Open(GetWord::Key("Lang_Default_Notice"), GetWord::Key(key));
}

}  // namespace

void UserLogoutSystem::OnStartLogout() {
  if (!leaving.IsRunning()) leaving = Leave();
}

Routine UserLogoutSystem::Leave() {
  bool isSaved = false;
  {
    const CoveredStandstill standstill;
    SaveLoadManager& saves = SaveLoadManager::GetInstance();
    co_await saves.SaveEverywhere();
    isSaved = saves.IsEverythingOnServer();
    if (isSaved) co_await OwnGames::SendOthers(isSaved);
  }
  if (!isSaved) {
    Tell("Lang_Logout_Not_Saved");
    co_return;
  }
  ForgetGame();
  SaveLoadManager::GetInstance().CacheSys->DeleteAll();  // but for whom the player has blocked
  ServerManager::GetInstance().EventLogSys->Batches->ForceSendAllPending();  // nothing can be sent after the sign-out
  for (const char* key : LogoutDeleteKeys) SystemManager::GetInstance().DevicePreferences->Delete(key);
  Services::Get().Identity.SignOut();
  AppSystem::OnGameQuit();
}

void UserAccountRemoveSystem::OnStartAccountRemove() {
  if (!removing.IsRunning()) removing = Remove();
}

Routine UserAccountRemoveSystem::Remove() {
  bool isDeleted = false;
  {
    const CoveredStandstill standstill;
    co_await DeleteAccount(isDeleted);
  }
  if (!isDeleted) co_return;
  ForgetGame();
  SaveLoadManager::GetInstance().CacheSys->DeleteFilesOf(GetData::UserInfo().PlayfabId);
  PlayerPrefsSystem& device = *SystemManager::GetInstance().PlayerPrefsSys;
  const std::string lastLogin = device.GetLastLoginTypeForNoticeOrEmpty();
  SystemManager::GetInstance().DevicePreferences->DeleteAll();
  device.OnRestoreLastLoginTypeForNoticeAfterDeleteAll(lastLogin);
  AppSystem::OnGameQuit();
}

Routine UserAccountRemoveSystem::DeleteAccount(bool& isDeleted) {
  IdentityService& identity = Services::Get().Identity;
  const Call<IdentityUser> proof = identity.Reauthenticate();
  co_await proof;
  if (proof.Answer().IsAbsent()) co_return;  // the player thought better of it
  if (proof.Answer().IsFound()) {
    const Call<Done> deletion = identity.DeleteUser();
    co_await deletion;
    isDeleted = deletion.Answer().IsFound() || !identity.CurrentUser();  // the answer may have been lost
    if (!isDeleted) {
      CustomLog::ErrorStop("[UserAccountRemove-Error] Firebase 계정 삭제 실패: " + deletion.Answer().Error.Report);
    }
  }
  if (!isDeleted) {
    const bool isOther = proof.Answer().Error.Code == ServiceError::UserMismatch;
    Tell(isOther ? "Lang_Account_Delete_Other" : "Lang_Account_Delete_Failed");
    co_return;
  }
  const IdentityUser& user = proof.Answer().Value;
  std::string providers;
  for (const std::string& id : user.ProviderIds) providers += (providers.empty() ? "" : ",") + id;
  ServerEventLogSystem::OnAccountDeleteLog(user.Id, providers, user.Email, user.Name, GetData::UserInfo().PlayfabId);
}

}  // namespace Tovalen

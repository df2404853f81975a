#include "server/user/UserInfo.h"

#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/UserInfoData.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"

namespace Tovalen {

bool UserTermSystem::IsTermsAgree() {
  return SystemManager::GetInstance().PlayerPrefsSys->GetTermsAgreeIntBool();
}

void UserInfoRecordSystem::OnSetStartGuestUser() {
  GetDataRealTime.IsGuestUser = true;
}

void UserInfoRecordSystem::OnSetClearGuest() {
  GetData::UserInfo().IsGuestUser = GetDataRealTime.IsGuestUser = false;
}

void UserInfoRecordSystem::OnSetPlayServer(int serverNo) {
  if (UserInfoCheckSystem::IsUseServer(serverNo)) return;
  GetData::UserInfo().PlayerServerInfoList.push_back({serverNo});
  SaveLoadManager::GetInstance().ClientSaveSys->OnUserInfoDataSave();
}

void UserInfoRecordSystem::OnSetDisplayNickname(std::string_view nickname) {
  GetData::UserInfo().DisplayNickname = nickname;
}

void UserInfoRecordSystem::OnPlusNicknameChangeCount() {
  ++GetData::UserInfo().NicknameChangeCount;
}

bool UserInfoCheckSystem::IsUseServer(int serverNo) {
  return std::ranges::any_of(GetData::UserInfo().PlayerServerInfoList,
                             [&](const PlayerServerInfoData& server) { return server.ServerNo == serverNo; });
}

std::string UserInfoCheckSystem::GetLoginDisplayName() {
  const std::optional<LoginResult>& login = DataManager::GetInstance().PlayfabContainerUse->LoginResultUse;
  const bool isKnown = login && login->InfoResultPayload && login->InfoResultPayload->PlayerProfile;
  return isKnown ? login->InfoResultPayload->PlayerProfile->DisplayName : "";
}

bool UserInfoCheckSystem::IsFirstNickname() {
  return GetWord::IsNullOrWhiteSpace(GetLoginDisplayName()) && GetData::UserInfo().NicknameChangeCount == 0;
}

}  // namespace Tovalen

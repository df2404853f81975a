#include "save/ClientLoad.h"

#include "common/CustomLog.h"
#include "data/DataManager.h"
#include "data/records/PlayerData.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/UserInfoData.h"
#include "engine/storage/SaveFileStore.h"
#include "server/EventLog.h"
#include "server/ServerCallNameSystem.h"
#include "server/ServerManager.h"

namespace Tovalen {

namespace {

// The size is that of its text.
template <class T>
SavedCopy<T> ReadNewest(SaveFileStore& files, const std::string& key, size_t& size) {
  SavedCopy<T> copy;
  const LoadResult file = files.Load(key, [&](const std::string& text) {
    copy = ReadSaved<T>(text, key);
    size = text.size();
    return copy.State != CopyState::Unusable;
  });
  if (file.State == LoadState::Unreadable) {
    CustomLog::ErrorStop("[SaveLoad] Load failed: " + key);
    copy.State = CopyState::Unusable;
  }
  if (copy.IsPartLost) files.KeepCopy(key);
  return copy;
}

std::string LoginId() {
  const std::optional<LoginResult>& login = DataManager::GetInstance().PlayfabContainerUse->LoginResultUse;
  return login ? login->PlayFabId : "";
}

}  // namespace

SavedCopy<PlayerData> ClientPlayerDataLoadSystem::Load() {
  const int serverNo = DataManager::GetInstance().UseServerNo;
  if (serverNo == 0) CustomLog::ErrorStop("서버 번호 호출 실패로 접속 불가");
  size_t size = 0;
  SavedCopy<PlayerData> copy =
      ReadNewest<PlayerData>(files, ServerCallNameSystem::GetPlayerDataClientFileName(serverNo), size);
  const auto sizeKb = static_cast<int64_t>(size / 1024);
  if (sizeKb > SaveFileSizeOverThresholdKb) OnQueueSaveFileSizeOverLog(sizeKb);
  return copy;
}

PlayerData ClientPlayerDataLoadSystem::Create() {
  PlayerData player;
  player.PlayfabId = LoginId();
  OnCheckUpdateData(player);
  return player;
}

void ClientPlayerDataLoadSystem::OnQueueSaveFileSizeOverLog(int64_t saveSizeKb) {
  if (isSaveFileSizeOverReportedThisSession) return;
  pendingSaveFileSizeOverMessage = "Save File Size Over : " + std::to_string(saveSizeKb) + "kb";
}

void ClientPlayerDataLoadSystem::OnFlushPendingSaveFileSizeOverLog() {
  if (isSaveFileSizeOverReportedThisSession || pendingSaveFileSizeOverMessage.empty()) return;
  ServerManager::GetInstance().EventLogSys->OnErrorLog(std::exchange(pendingSaveFileSizeOverMessage, {}));
  isSaveFileSizeOverReportedThisSession = true;
}

SavedCopy<UserInfoData> ClientUserInfoLoadSystem::Load() {
  size_t size = 0;
  return ReadNewest<UserInfoData>(files, ServerCallNameSystem::GetUserInfoClientFileName(), size);
}

UserInfoData ClientUserInfoLoadSystem::Create() {
  return {.PlayfabId = LoginId()};
}

}  // namespace Tovalen

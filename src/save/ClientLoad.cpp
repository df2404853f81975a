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

// The newest save that makes sense; the size is that of its text. None when there is no such save.
template <class T>
std::optional<T> ReadNewest(SaveFileStore& files, const std::string& key, size_t& size) {
  try {
    while (true) {
      const LoadResult file = files.Load(key);
      if (file.State == LoadState::Unreadable) CustomLog::ErrorStop("[SaveLoad] Load failed: " + key + " is damaged");
      if (file.State != LoadState::Found) return std::nullopt;
      T record;
      const JsonResult result = FromJson(file.Text, record);
      size = file.Text.size();
      if (result) return record;
      CustomLog::ErrorStop("[SaveLoad] Load failed: " + key + ", " + result.Message());
      files.SetAside(key);
    }
  } catch (const std::exception& error) {
    CustomLog::ErrorStop(std::string("[SaveLoad] Load failed: ") + error.what());
    return std::nullopt;
  }
}

std::string LoginId() {
  const std::optional<LoginResult>& login = DataManager::GetInstance().PlayfabContainerUse->LoginResultUse;
  return login ? login->PlayFabId : "";
}

}  // namespace

PlayerData ClientPlayerDataLoadSystem::Load() {
  const int serverNo = DataManager::GetInstance().UseServerNo;
  if (serverNo == 0) CustomLog::ErrorStop("서버 번호 호출 실패로 접속 불가");
  size_t size = 0;
  std::optional<PlayerData> player =
      ReadNewest<PlayerData>(files, ServerCallNameSystem::GetPlayerDataClientFileName(serverNo), size);
  if (!player) return Create();
  const auto sizeKb = static_cast<int64_t>(size / 1024);
  if (sizeKb > SaveFileSizeOverThresholdKb) OnQueueSaveFileSizeOverLog(sizeKb);
  OnCheckUpdateData(*player);
  return std::move(*player);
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

UserInfoData ClientUserInfoLoadSystem::Load() {
  size_t size = 0;
  std::optional<UserInfoData> user =
      ReadNewest<UserInfoData>(files, ServerCallNameSystem::GetUserInfoClientFileName(), size);
  return user ? std::move(*user) : Create();
}

UserInfoData ClientUserInfoLoadSystem::Create() {
  return {.PlayfabId = LoginId()};
}

}  // namespace Tovalen

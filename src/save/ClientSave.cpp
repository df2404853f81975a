#include "save/ClientSave.h"

#include "common/CustomLog.h"
#include "data/DataManager.h"
#include "data/records/PlayerData.h"
#include "data/records/SaveLoadContainerData.h"
#include "data/records/UserInfoData.h"
#include "engine/storage/SaveFileStore.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "save/ServerSync.h"
#include "server/ServerCallNameSystem.h"

namespace Tovalen {

namespace {
SaveLoadContainerData& Requests() {
  return *DataManager::GetInstance().SaveLoadContainerUseData;
}
}  // namespace

void SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest() {
  Requests().IsNeedClientPlayerDataSave = true;
}

void SaveLoadSaveRequestSystem::OnSetClientUserInfoSaveRequest() {
  Requests().IsNeedClientUserInfoDataSave = true;
}

void SaveLoadSaveRequestSystem::OnSetServerPlayerDataSaveRequest() {
  Requests().IsNeedServerPlayerDataSave = true;
}

void SaveLoadSaveRequestSystem::OnSetServerUserInfoSaveRequest() {
  Requests().IsNeedServerUserInfoDataSave = true;
}

void SaveLoadClientSaveCheckSystem::OnCheckAndSave() {
  SaveLoadManager& manager = SaveLoadManager::GetInstance();
  manager.ClientSaveSys->OnCheckFailures();
  const SaveLoadContainerData needed = std::exchange(Requests(), {});
  if (needed.IsNeedClientPlayerDataSave) manager.ClientSaveSys->OnPlayerDataSave();
  if (needed.IsNeedClientUserInfoDataSave) manager.ClientSaveSys->OnUserInfoDataSave();
  if (needed.IsNeedServerPlayerDataSave) manager.ServerPlayerDataSaveSys->Save(ServerSaveType::CallSave);
  if (needed.IsNeedServerUserInfoDataSave) manager.ServerUserInfoSaveSys->Save();
  manager.PendingServerPlayerDataSyncSys->FlushPendingServerPlayerDataSyncIfNeeded(false);
}

void SaveLoadClientSaveSystem::OnPlayerDataSave() {
  const DataManager& data = DataManager::GetInstance();
  if (!data.IsDoneLoadPlayerData) return;
  ++data.PlayerUseData->Version;
  files.SaveLater(PlayerDataKey(), ToJson(*data.PlayerUseData));
  SaveLoadManager::GetInstance().PendingServerPlayerDataSyncSys->MarkPendingServerPlayerDataSync();
}

void SaveLoadClientSaveSystem::OnUserInfoDataSave() {
  const DataManager& data = DataManager::GetInstance();
  if (!data.IsDoneLoadUserInfoData) return;
  ++data.UserInfoUseData->Version;
  files.SaveLater(ServerCallNameSystem::GetUserInfoClientFileName(), ToJson(*data.UserInfoUseData));
}

void SaveLoadClientSaveSystem::OnFinishSaves() {
  files.WaitForSaves();
  OnCheckFailures();
}

void SaveLoadClientSaveSystem::OnCheckFailures() {
  for (const std::string& reason : files.TakeFailures()) {
    CustomLog::ErrorStop("[SaveLoad] Save failed: " + reason);
    Requests().IsNeedClientPlayerDataSave = true;
    Requests().IsNeedClientUserInfoDataSave = true;
  }
}

void SaveLoadClientSaveSystem::DeleteLocalSaveFiles() {
  files.Delete(PlayerDataKey());
  files.Delete(ServerCallNameSystem::GetUserInfoClientFileName());
}

const std::string& SaveLoadClientSaveSystem::PlayerDataKey() {
  if (savePlayerDataKey.empty()) {
    savePlayerDataKey = ServerCallNameSystem::GetPlayerDataClientFileName(DataManager::GetInstance().UseServerNo);
  }
  return savePlayerDataKey;
}

}  // namespace Tovalen

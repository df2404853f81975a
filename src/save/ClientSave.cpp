#include "save/ClientSave.h"

#include "common/CustomLog.h"
#include "common/device/SystemManager.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/records/PlayerData.h"
#include "data/records/SaveLoadContainerData.h"
#include "data/records/UserInfoData.h"
#include "engine/loop/FrameTime.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SaveFileStore.h"
#include "save/DeviceCache.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "save/ServerSync.h"
#include "server/ServerCallNameSystem.h"

namespace Tovalen {

namespace {
constexpr double LongestWaitSeconds = 60;  // until a device that can't save is tried again
constexpr double OldestSaveSeconds = 60;

SaveLoadContainerData& Requests() {
  return *DataManager::GetInstance().SaveLoadContainerUseData;
}
}  // namespace

void SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest() {
  Requests().IsNeedClientPlayerDataSave = true;
  AlarmManager::OnSomethingChanged();
}

void SaveLoadSaveRequestSystem::OnSetSaveAtOnce() {
  Requests().IsNeedClientPlayerDataSave = Requests().IsNeedSaveAtOnce = true;
}

void SaveLoadSaveRequestSystem::OnSetClientUserInfoSaveRequest() {
  Requests().IsNeedClientUserInfoDataSave = true;
}

void SaveLoadSaveRequestSystem::OnSetServerPlayerDataSaveRequest(ServerSaveType why) {
  Requests().ServerPlayerDataSave = why;
}

void SaveLoadSaveRequestSystem::OnSetServerUserInfoSaveRequest() {
  Requests().IsNeedServerUserInfoDataSave = true;
}

void SaveLoadClientSaveCheckSystem::OnCheckAtOnce() {
  if (!std::exchange(Requests().IsNeedSaveAtOnce, false)) return;
  SaveLoadManager::GetInstance().PendingServerPlayerDataSyncSys->OnFlushSoon();
  OnCheckAndSave();
}

void SaveLoadClientSaveCheckSystem::OnCheckAndSave() {
  SaveLoadManager& manager = SaveLoadManager::GetInstance();
  SaveLoadClientSaveSystem& device = *manager.ClientSaveSys;
  SaveLoadContainerData& requests = Requests();
  const auto take = [](bool& request) { return std::exchange(request, false); };
  device.OnCheckFailures();
  if (device.IsTryDue()) {
    if (take(requests.IsNeedClientPlayerDataSave)) device.OnPlayerDataSave();
    if (take(requests.IsNeedClientUserInfoDataSave)) device.OnUserInfoDataSave();
  }
  if (const auto why = std::exchange(requests.ServerPlayerDataSave, {})) manager.ServerPlayerDataSaveSys->Save(*why);
  if (take(requests.IsNeedServerUserInfoDataSave)) manager.ServerUserInfoSaveSys->Save();
  manager.PendingServerPlayerDataSyncSys->FlushPendingServerPlayerDataSyncIfNeeded(false);
  manager.PendingServerPlayerDataSyncSys->OnCheckLongGap();
}

SaveLoadClientSaveSystem::SaveLoadClientSaveSystem(SaveFileStore& files) : files(files), lastSave(Time.Real) {}

void SaveLoadClientSaveSystem::OnPlayerDataSave() {
  const DataManager& data = DataManager::GetInstance();
  if (!data.IsDoneLoadPlayerData) return;
  ++data.PlayerUseData->Version;
  lastSave = Time.Real;
  files.SaveLater(PlayerDataKey(), ToShortJson(*data.PlayerUseData));
  CustomLog::DevelopWarning("PlayerData Save");
  SaveLoadManager::GetInstance().PendingServerPlayerDataSyncSys->MarkPendingServerPlayerDataSync();
}

void SaveLoadClientSaveSystem::OnUserInfoDataSave() {
  const DataManager& data = DataManager::GetInstance();
  if (!data.IsDoneLoadUserInfoData) return;
  ++data.UserInfoUseData->Version;
  files.SaveLater(ServerCallNameSystem::GetUserInfoClientFileName(), ToShortJson(*data.UserInfoUseData));
  CustomLog::DevelopWarning("UserInfoData Save");
}

void SaveLoadClientSaveSystem::OnFinishSaves() {
  if (Preferences* device = SystemManager::GetInstance().DevicePreferences) device->Finish();
  SaveLoadManager::GetInstance().CacheSys->OnFinishSaves();
  files.WaitForSaves();
  OnCheckFailures();
}

void SaveLoadClientSaveSystem::OnCheckFailures() {
  const std::vector<std::string> reasons = files.TakeFailures();
  if (reasons.empty()) {
    if (failures > 0 && IsOnDevice()) OnWorksAgain();
    return;
  }
  Requests().IsNeedClientPlayerDataSave = true;
  Requests().IsNeedClientUserInfoDataSave = true;
  SaveLoadManager::GetInstance().PendingServerPlayerDataSyncSys->OnDeviceFailed();
  ++failures;
  if (failures == 1) return CustomLog::ErrorStop("[SaveLoad] Save failed: " + reasons[0]);
  nextTry = Time.Real + std::min(std::pow(2, failures), LongestWaitSeconds);
  if (failures > 2) return;
  Alert::NoticePopup::Open(GetWord::Key("Lang_Save_Failed_Title"), GetWord::Key("Lang_Save_Failed_Desc"));
}

void SaveLoadClientSaveSystem::OnWorksAgain() {
  if (failures > 1) Alert::FlowNotice::Key("Lang_Save_Works_Again");
  failures = 0;
  nextTry = 0;
}

bool SaveLoadClientSaveSystem::IsOld() const {
  return Time.Real - lastSave >= OldestSaveSeconds;
}

bool SaveLoadClientSaveSystem::IsTryDue() const {
  return Time.Real >= nextTry;
}

bool SaveLoadClientSaveSystem::IsOnDevice() {
  return files.IsSaved(PlayerDataKey()) && files.IsSaved(ServerCallNameSystem::GetUserInfoClientFileName());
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

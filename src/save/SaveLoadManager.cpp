#include "save/SaveLoadManager.h"

#include "common/hub/UpdateManager.h"
#include "engine/loop/FrameTime.h"
#include "engine/storage/SaveFileStore.h"
#include "save/AppSystem.h"
#include "save/ClientLoad.h"
#include "save/ClientSave.h"
#include "save/DeviceCache.h"
#include "save/ServerLoad.h"
#include "save/ServerSave.h"
#include "save/ServerSync.h"

namespace Tovalen {

SaveLoadManager::SaveLoadManager() = default;
SaveLoadManager::~SaveLoadManager() = default;

void SaveLoadManager::OnInit() {
  SaveFiles = std::make_unique<SaveFileStore>(DeviceFolder + "/saves");
  ClientUserInfoLoadSys = std::make_unique<ClientUserInfoLoadSystem>(*SaveFiles);
  ClientPlayerDataLoadSys = std::make_unique<ClientPlayerDataLoadSystem>(*SaveFiles);
  ServerUserInfoLoadSys = std::make_unique<ServerUserInfoLoadSystem>();
  ServerPlayerDataLoadSys = std::make_unique<ServerPlayerDataLoadSystem>();
  ServerUserInfoSaveSys = std::make_unique<ServerUserInfoSaveSystem>();
  ServerPlayerDataSaveSys = std::make_unique<ServerPlayerDataSaveSystem>();
  ClientSaveSys = std::make_unique<SaveLoadClientSaveSystem>(*SaveFiles);
  PendingServerPlayerDataSyncSys = std::make_unique<SaveLoadPendingServerPlayerDataSyncSystem>();
  CacheSys = std::make_unique<SaveLoadCacheSystem>(DeviceFolder);
  GetObject().Add<AppPauseSystem>();
  GetObject().Add<UpdateAndroidBackKeyCheckSystem>();
  IsDone = true;
}

Routine SaveLoadManager::SaveEverywhere() {
  UpdateManager::GetInstance().PlayerLeaveEvent.Run();
  ClientSaveSys->OnPlayerDataSave();
  ClientSaveSys->OnUserInfoDataSave();
  ClientSaveSys->OnFinishSaves();
  ServerUserInfoSaveSys->Save();
  ServerPlayerDataSaveSys->Save(ServerSaveType::SaveButton);
  const double end = Time.Real + LongestSaveSeconds;
  while (Time.Real < end && !(ServerUserInfoSaveSys->IsComplete && ServerPlayerDataSaveSys->IsComplete)) {
    co_await NextFrame();
  }
}

Routine SaveLoadManager::SaveOnServer(ServerSaveType why) {
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  SaveLoadSaveRequestSystem::OnSetServerPlayerDataSaveRequest(why);
  const SaveLoadPendingServerPlayerDataSyncSystem& sync = *PendingServerPlayerDataSyncSys;
  const int64_t next = sync.GetWrites() + 1;
  co_await Until([&sync, next] { return sync.IsSynced(next); });
}

bool SaveLoadManager::IsEverythingOnServer() const {
  const auto isSaved = [](const ServerRecordSave& save) { return save.IsComplete && !save.IsFailed; };
  return isSaved(*ServerUserInfoSaveSys) && isSaved(*ServerPlayerDataSaveSys);
}

}  // namespace Tovalen

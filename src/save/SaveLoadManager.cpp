#include "save/SaveLoadManager.h"

#include "engine/loop/FrameTime.h"
#include "engine/storage/SaveFileStore.h"
#include "save/ClientLoad.h"
#include "save/ClientSave.h"
#include "save/CompareCopies.h"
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
  CompareServerClientUserInfoSys = std::make_unique<CompareServerClientUserInfoSystem>();
  CompareServerClientPlayerDataSys = std::make_unique<CompareServerClientPlayerDataSystem>();
  ServerUserInfoSaveSys = std::make_unique<ServerUserInfoSaveSystem>();
  ServerPlayerDataSaveSys = std::make_unique<ServerPlayerDataSaveSystem>();
  AddPlayerUseDataSys = std::make_unique<SaveLoadAddPlayerUseDataSystem>();
  ServerPlayerDataBackupSys = std::make_unique<ServerPlayerDataBackupSystem>();
  PlayerDataFirebaseBackupSys = std::make_unique<ServerPlayerDataFirebaseBackupSystem>();
  ClientSaveCheckSys = std::make_unique<SaveLoadClientSaveCheckSystem>();
  ClientSaveSys = std::make_unique<SaveLoadClientSaveSystem>(*SaveFiles);
  SaveRequestSys = std::make_unique<SaveLoadSaveRequestSystem>();
  PendingServerPlayerDataSyncSys = std::make_unique<SaveLoadPendingServerPlayerDataSyncSystem>();
  CacheSys = std::make_unique<SaveLoadCacheSystem>(DeviceFolder);
  CacheStageRankingSys = std::make_unique<SaveLoadCacheStageRankingSystem>();
  CacheBattlePowerRankingSys = std::make_unique<SaveLoadCacheBattlePowerRankingSystem>();
  CachePlayerBattleSnapshotSys = std::make_unique<SaveLoadCachePlayerBattleSnapshotSystem>();
  IsDone = true;
}

Routine SaveLoadManager::SaveEverywhere() {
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

bool SaveLoadManager::IsEverythingOnServer() const {
  const auto isSaved = [](const ServerRecordSave& save) { return save.IsComplete && !save.IsFailed; };
  return isSaved(*ServerUserInfoSaveSys) && isSaved(*ServerPlayerDataSaveSys);
}

}  // namespace Tovalen

#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class ClientPlayerDataLoadSystem;
class ClientUserInfoLoadSystem;
class CompareServerClientPlayerDataSystem;
class CompareServerClientUserInfoSystem;
class Routine;
class SaveFileStore;
class SaveLoadAddPlayerUseDataSystem;
class SaveLoadCacheBattlePowerRankingSystem;
class SaveLoadCachePlayerBattleSnapshotSystem;
class SaveLoadCacheStageRankingSystem;
class SaveLoadCacheSystem;
class SaveLoadClientSaveCheckSystem;
class SaveLoadClientSaveSystem;
class SaveLoadPendingServerPlayerDataSyncSystem;
class SaveLoadSaveRequestSystem;
class ServerPlayerDataBackupSystem;
class ServerPlayerDataFirebaseBackupSystem;
class ServerPlayerDataLoadSystem;
class ServerPlayerDataSaveSystem;
class ServerUserInfoLoadSystem;
class ServerUserInfoSaveSystem;

// Keeps the player's progress: on the device, on the servers, and in step between the two.
//
// A feature changes the saved records in place and then asks for a save, which is done within a second:
//   SaveLoadManager::GetInstance().SaveRequestSys->OnSetClientPlayerDataSaveRequest();
class SaveLoadManager : public Singleton<SaveLoadManager> {
 public:
  SaveLoadManager();
  ~SaveLoadManager() override;  // finishes the saves that wait

  std::string DeviceFolder;  // where the game keeps its files; set it before OnInit
  void OnInit();
  bool IsDone = false;

  // Before the game ends or the player signs out: both records to the device at once, then to the servers. Ends after
  // LongestSaveSeconds of real time at the latest; IsEverythingOnServer tells how it went.
  Routine SaveEverywhere();
  bool IsEverythingOnServer() const;
  static constexpr double LongestSaveSeconds = 20;

  std::unique_ptr<SaveFileStore> SaveFiles;

  std::unique_ptr<ClientUserInfoLoadSystem> ClientUserInfoLoadSys;  // reads the device's copies
  std::unique_ptr<ClientPlayerDataLoadSystem> ClientPlayerDataLoadSys;
  std::unique_ptr<ServerUserInfoLoadSystem> ServerUserInfoLoadSys;  // fetches the servers' copies
  std::unique_ptr<ServerPlayerDataLoadSystem> ServerPlayerDataLoadSys;
  std::unique_ptr<CompareServerClientUserInfoSystem> CompareServerClientUserInfoSys;  // choose between the two
  std::unique_ptr<CompareServerClientPlayerDataSystem> CompareServerClientPlayerDataSys;
  std::unique_ptr<ServerUserInfoSaveSystem> ServerUserInfoSaveSys;  // send the records to the servers
  std::unique_ptr<ServerPlayerDataSaveSystem> ServerPlayerDataSaveSys;
  std::unique_ptr<SaveLoadAddPlayerUseDataSystem> AddPlayerUseDataSys;  // makes a copy the game that is played
  std::unique_ptr<ServerPlayerDataBackupSystem> ServerPlayerDataBackupSys;
  std::unique_ptr<ServerPlayerDataFirebaseBackupSystem> PlayerDataFirebaseBackupSys;  // one copy for each of seven days
  std::unique_ptr<SaveLoadClientSaveCheckSystem> ClientSaveCheckSys;  // each second: does what was asked for
  std::unique_ptr<SaveLoadClientSaveSystem> ClientSaveSys;  // writes to the device
  std::unique_ptr<SaveLoadSaveRequestSystem> SaveRequestSys;  // where features ask for a save
  std::unique_ptr<SaveLoadPendingServerPlayerDataSyncSystem> PendingServerPlayerDataSyncSys;  // the servers follow

  std::unique_ptr<SaveLoadCacheSystem> CacheSys;  // what stays on the device
  std::unique_ptr<SaveLoadCacheStageRankingSystem> CacheStageRankingSys;
  std::unique_ptr<SaveLoadCacheBattlePowerRankingSystem> CacheBattlePowerRankingSys;
  std::unique_ptr<SaveLoadCachePlayerBattleSnapshotSystem> CachePlayerBattleSnapshotSys;
};

}  // namespace Tovalen

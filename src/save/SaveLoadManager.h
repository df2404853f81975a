// Keeps the player's progress: on the device, on the servers, and in step between the two.
//
// A feature changes the saved records in place and then asks for a save, which is done within a second:
//   SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class ClientPlayerDataLoadSystem;
class ClientUserInfoLoadSystem;
class Routine;
class SaveFileStore;
class SaveLoadCacheSystem;
class SaveLoadClientSaveSystem;
class SaveLoadPendingServerPlayerDataSyncSystem;
class ServerPlayerDataLoadSystem;
class ServerPlayerDataSaveSystem;
class ServerUserInfoLoadSystem;
class ServerUserInfoSaveSystem;
enum class ServerSaveType : int32_t;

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

  // Ends when the servers have the player's progress as it is now, however long that takes.
  Routine SaveOnServer(ServerSaveType why);
  static constexpr double LongestSaveSeconds = 20;

  std::unique_ptr<SaveFileStore> SaveFiles;

  std::unique_ptr<ClientUserInfoLoadSystem> ClientUserInfoLoadSys;  // reads the device's copies
  std::unique_ptr<ClientPlayerDataLoadSystem> ClientPlayerDataLoadSys;
  std::unique_ptr<ServerUserInfoLoadSystem> ServerUserInfoLoadSys;  // fetches the servers' copies
  std::unique_ptr<ServerPlayerDataLoadSystem> ServerPlayerDataLoadSys;
  std::unique_ptr<ServerUserInfoSaveSystem> ServerUserInfoSaveSys;  // send the records to the servers
  std::unique_ptr<ServerPlayerDataSaveSystem> ServerPlayerDataSaveSys;
  std::unique_ptr<SaveLoadClientSaveSystem> ClientSaveSys;  // writes to the device
  std::unique_ptr<SaveLoadPendingServerPlayerDataSyncSystem> PendingServerPlayerDataSyncSys;  // the servers follow

  std::unique_ptr<SaveLoadCacheSystem> CacheSys;  // what stays on the device
};

}  // namespace Tovalen

// Loading the device's copies.
#pragma once

namespace Tovalen {

class SaveFileStore;
struct PlayerData;
struct UserInfoData;

// What can't be read is kept aside, and the save before it steps in.
class ClientPlayerDataLoadSystem {
 public:
  explicit ClientPlayerDataLoadSystem(SaveFileStore& files) : files(files) {}

  PlayerData Load();  // a new one when there is none
  PlayerData Create();

  // Makes the player's progress complete, whatever version of the game wrote it: the rows that the tables want are
  // there, and what older versions noted otherwise has moved. A second run changes nothing. (PlayerDataRepair.cpp)
  static void OnCheckUpdateData(PlayerData& player);

  // A file that grows too large is told to the servers, once in a run of the game.
  void OnQueueSaveFileSizeOverLog(int64_t saveSizeKb);
  void OnFlushPendingSaveFileSizeOverLog();

 private:
  static constexpr int SaveFileSizeOverThresholdKb = 1000;

  SaveFileStore& files;
  bool isSaveFileSizeOverReportedThisSession = false;
  std::string pendingSaveFileSizeOverMessage;
};

class ClientUserInfoLoadSystem {
 public:
  explicit ClientUserInfoLoadSystem(SaveFileStore& files) : files(files) {}

  UserInfoData Load();
  UserInfoData Create();

 private:
  SaveFileStore& files;
};

}  // namespace Tovalen

// Loading the device's copies.
#pragma once

#include "save/SaveFormat.h"

namespace Tovalen {

class SaveFileStore;
struct PlayerData;
struct UserInfoData;

// Where the newest save can't be read, the one before it steps in.
class ClientPlayerDataLoadSystem {
 public:
  explicit ClientPlayerDataLoadSystem(SaveFileStore& files) : files(files) {}

  SavedCopy<PlayerData> Load();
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

  SavedCopy<UserInfoData> Load();
  UserInfoData Create();

 private:
  SaveFileStore& files;
};

}  // namespace Tovalen

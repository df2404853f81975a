// What stays on the device beside the saved game: one encrypted file for each server. PlayerCacheData tells what it is.
#pragma once

#include "engine/DateTime.h"
#include "engine/storage/LaterWrites.h"

namespace Tovalen {

// Reads and writes the file. Before a server is chosen the getters give their defaults, and nothing is kept.
class SaveLoadCacheSystem {
 public:
  explicit SaveLoadCacheSystem(std::string folder);

  void LoadCache();  // of the player and server of now
  void LoadCache(const std::string& playfabId, int serverNo);
  void SaveCache();  // beside the game, so that no frame waits for the disk
  void OnFinishSaves();  // returns when it's there

  int GetDefaultCameraViewIndex() const;
  int GetCameraViewIndex() const;
  void OnSetCameraViewIndex(int index);
  int GetBossSpeedUpMultiplier() const;
  void OnSetBossSpeedUpMultiplier(int multiplier);

  // Entries by key. They reach the file with its next write.
  std::string GetString(const std::string& key, const std::string& otherwise = {}) const;
  int GetInt(const std::string& key, int otherwise = 0) const;
  float GetFloat(const std::string& key, float otherwise = 0) const;
  void SetString(const std::string& key, const std::string& value);
  void SetInt(const std::string& key, int value);
  void SetFloat(const std::string& key, float value);
  void DeleteAll();  // these entries; writes the file
  void DeleteFilesOf(const std::string& playfabId);  // of all servers

 private:
  void TellFailure();
  void CreateNewCache(const std::string& playfabId, int serverNo);

  const std::string folder;
  std::string cacheFilePath;
  LaterWrites writes;
};

// A stage that still has to be told to the ranking, and when the last one was.
class SaveLoadCacheStageRankingSystem {
 public:
  static bool IsStageRankingPending();
  static void SetPendingStageRanking(int stageLevel);  // only raises it
  static int GetPendingStageRankingLevel();
  static void ClearPendingStageRanking();
  static void UpdateStageRankingTime();
  static bool IsStageRankingCooldownPassed();
};

class SaveLoadCacheBattlePowerRankingSystem {
 public:
  static bool IsPowerRankingCooldownPassed();
  static int GetLastSavedPower();
  static void UpdateAfterSave(DateTime saveTime, int savedPower);
};

// Whether what others see of the player in battle has to be sent again.
class SaveLoadCachePlayerBattleSnapshotSystem {
 public:
  static void MarkDirty();
  static bool IsDirty();
  static bool NeedsSchemaMigration();
  static bool IsUploadCooldownPassed(bool forceUpload);
  static bool IsSameHashAsLastUpload(std::string_view snapshotHash);
  static void UpdateAfterUpload(std::string_view snapshotHash, DateTime uploadTime);
};

}  // namespace Tovalen
